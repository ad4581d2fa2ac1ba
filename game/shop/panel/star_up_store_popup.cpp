/*
 * Puts a second question before leaving: the first Leave swaps the store for _CloseTip, and the
 * next one, finding the tip active, closes the panel. Agree is taken from the base class.
 */
#include "game/shop/panel/star_up_store_popup.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(StarUpStorePopup)

void StarUpStorePopup::OnCreated() {
  ShopConfirmPurchasePop::OnCreated();
  _mButtonBuy->onClick.Add<&StarUpStorePopup::Agree>(this);
  for (const Ref<QzButton>& button : {_mButtonClose1, _mButtonClose2})
    button->onClick.Add<&StarUpStorePopup::Leave>(this);
}

void StarUpStorePopup::Leave() {
  if (_CloseTip->IsActiveSelf()) return ClosePanel();
  _StoreRoot->SetActive(false);
  _CloseTip->SetActive(true);
}
