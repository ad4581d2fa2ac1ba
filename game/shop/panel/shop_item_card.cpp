#include "game/shop/panel/shop_item_card.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/tables/number_text.h"
#include "game/shop/items/shop_item.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(ShopItemCard)

void ShopItemCard::Show(ShopItem& item) {
  ShopSellView::Show(item);
  icon->LoadSprite(item.GetIcon());
  if (!item.Rewards().empty()) {
    const GameReward& goods = *item.Rewards().front();
    count->SetText(NumberText(goods.Count()));
    if (title) title->SetText(goods.Name());
  }
  const ShopExtraBadge& badge = item.Config().extraBadge;
  ribbon->SetActive(badge.showRibbon);
  rim->SetActive(badge.showRibbon);
  if (badge.showRibbon) ribbonText->SetText(badge.RibbonText());
}
