// StarUpStorePopup: offers boosters to somebody who wants a star. Whoever turns away is asked once more.
//
//   if (co_await StarUpStorePopup::Ask(boosters)) ...
#pragma once
#include "game/shop/panel/shop_confirm_purchase_pop.h"

class StarUpStorePopup : public ShopConfirmPurchasePop {
 public:
  Ref<SceneObject> _StoreRoot, _CloseTip;
  Ref<QzButton> _mButtonBuy, _mButtonClose1, _mButtonClose2;  // of the second question

  static Task<bool> Ask(Ref<ShopItem> boosters) {
    return ShopConfirmPurchasePop::Ask(std::move(boosters), "ui/popup_starup_store");
  }
  COMPONENT(ShopConfirmPurchasePop, _StoreRoot, _CloseTip, _mButtonBuy, _mButtonClose1, _mButtonClose2)

 protected:
  void OnCreated() override;
  void Leave() override;
};
