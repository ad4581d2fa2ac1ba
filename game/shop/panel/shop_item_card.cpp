/*
 * Fills a card from a shop item after the base class has taken it: the picture from the item, name
 * and count from its first reward, the ribbon from its settings. The title and the extra sign may
 * be absent from a layout; the other parts must be there.
 */
#include "game/shop/panel/shop_item_card.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/shop/shop_module.h"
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
  if (extra) ShowExtra(item);
  const ShopExtraBadge& badge = item.Config().extraBadge;
  ribbon->SetActive(badge.showRibbon);
  rim->SetActive(badge.showRibbon);
  if (badge.showRibbon) ribbonText->SetText(badge.RibbonText());
}

void ShopItemCard::ShowExtra(const ShopItem& item) {
  const RewardList rewards = item.RewardsForHer();
  const GameReward* added = rewards.size() > 1 ? rewards[1].Get() : nullptr;
  const int percent = GameEntry::GetModule<ShopModule>().PercentMore(item);
  // A second reward goes before the percentage. If it counts 5, the sign says +5 beside its icon;
  // without one, 20 percent more reads +20% and the icon is hidden. With neither, the sign is
  // hidden.
  extra->SetActive(added || percent > 0);
  extraIcon->Owner()->SetActive(added != nullptr);
  if (added) extraIcon->LoadSprite(added->IconName());
  extraText->SetText(added ? "+" + NumberText(added->Count()) : Format("+{0}%", percent));
}
