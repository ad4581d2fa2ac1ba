#include "game/shop/panel/shop_sell_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/shop/panel/purchase_button_view.h"
#include "game/shop/panel/shop_confirm_purchase_pop.h"
#include "game/shop/panel/shop_counter.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ShopSellView)

void ShopSellView::OnCreated() {
  buy->Button().onClick.Add(this, [this] { Sell().Forget(); });
}

void ShopSellView::Show(ShopItem& item) {
  if (item_ != &item) isTried_ = false;
  item_ = &item;
  buy->SetPurchase(item);
  ShowButton(item.CanBuy());
}

void ShopSellView::ShowButton(bool isShown) {
  buy->Owner()->SetActive(isShown);
  done->SetActive(!isShown);
}

// A store price or a video is confirmed by the tap on it; what costs gems or coins is asked for once more.
Task<> ShopSellView::Sell() {
  if (std::exchange(isSelling_, true)) co_return;
  const Ref<ShopItem> item = item_;
  if (onPress) onPress();
  ShopVisit visit = ShopCounter::VisitAt(*this);
  visit.isTried = isTried_;
  const bool isPaidHere =
      item->PurchaseType() != EPurchaseType::IAP && item->PurchaseType() != EPurchaseType::RV;
  const bool isSure = !isPaidHere || !item->CanPay() || co_await ShopConfirmPurchasePop::Ask(item);
  bool isBought = false;
  if (isSure) {
    if (!IsDying()) ShowButton(!item->CanPay());  // the shop may have been left behind the question
    isBought = co_await ShopSale::Sell(item, std::move(visit), present);
  }
  if (IsDying()) co_return;
  ShopCounter* const counter = Owner()->GetInParents<ShopCounter>();
  if (isBought && counter && item->Config().IsNamedBySign()) counter->visit.sign.clear();
  isSelling_ = false;
  if (isBought && onSold) co_return onSold();
  ShowButton(item_->CanBuy());
  if (!isBought && onDeclined) onDeclined();
}
