#include "game/shop/panel/shop_item_card.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/shop/panel/purchase_button_view.h"
#include "game/shop/panel/shop_confirm_purchase_pop.h"
#include "game/shop/panel/shop_sale.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ShopItemCard)

void ShopItemCard::OnCreated() {
  buy->Button().onClick.Add(this, [this] { Sell().Forget(); });
}

void ShopItemCard::Show(ShopItem& item) {
  item_ = &item;
  icon->LoadSprite(item.GetIcon());
  const Ref<GameReward> goods = item.Rewards().empty() ? nullptr : item.Rewards().front();
  if (goods) count->SetText(Format("{0:n0}", goods->Count()));
  if (goods && title) title->SetText(goods->Name());
  const ShopExtraBadge& badge = item.Config().extraBadge;
  ribbon->SetActive(badge.showRibbon);
  rim->SetActive(badge.showRibbon);
  if (badge.showRibbon) ribbonText->SetText(badge.RibbonText());
  buy->SetPurchase(item);
}

void ShopItemCard::SetSelling(bool isSelling) {
  isSelling_ = isSelling;
  buy->Owner()->SetActive(!isSelling);
  done->SetActive(isSelling);
}

// A store price is confirmed by the tap on it; what costs gems or coins is asked for once more.
Task<> ShopItemCard::Sell() {
  if (std::exchange(isSelling_, true)) co_return;
  const bool isSure = item_->PurchaseType() == EPurchaseType::IAP || !item_->CanPay() ||
                      co_await ShopConfirmPurchasePop::Ask(item_);
  if (isSure) {
    if (item_->CanPay()) SetSelling(true);
    co_await ShopSale::Sell(item_);
  }
  if (!IsDying()) SetSelling(false);
}
