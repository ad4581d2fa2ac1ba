/*
 * Opens the popup, has each typed code judged by the caller's function, and closes by itself once
 * a code is accepted. isAccepted_ marks that last stretch, in which neither another confirmation
 * nor leaving has an effect.
 */
#include "game/settings/coupons/coupon_input_popup.h"

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/input_field.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(CouponInputPopup)

Task<> CouponInputPopup::Ask(Verify verify) {
  // The function is handed over only after the popup has opened; until then Confirm finds none and
  // does nothing.
  const Ref<CouponInputPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<CouponInputPopup>("ui/services/CouponInputPopup");
  if (!popup) co_return;
  popup->verify_ = std::move(verify);
  // The reference is tested first, since the popup may already be destroyed when the condition is
  // checked.
  co_await Until([popup] { return !popup || popup->IsDying(); });
}

void CouponInputPopup::OnInit(const std::string& name) {
  UIPanel::OnInit(name);
  buttonClose->onClick.Add<&CouponInputPopup::Leave>(this);
  buttonMask->onClick.Add(this, [this] {
    // Taps beside the popup don't count until it has been fully shown.
    if (isShowEnd()) Leave();
  });
  buttonConfirm->onClick.Add<&CouponInputPopup::Confirm>(this);
  inputField->onChanged.Add<&CouponInputPopup::OnTyped>(this);
  // Brings the popup into its first state: nothing to confirm and no problem shown.
  OnTyped("");
}

void CouponInputPopup::OnTyped(const std::string& typed) {
  // Blanks alone don't count as a code. Any typing also takes away the complaint about the last
  // try.
  buttonConfirm->SetInteractable(!Trim(typed).empty());
  problem->SetActive(false);
}

void CouponInputPopup::Confirm() {
  if (isAccepted_ || !verify_) return;
  popupResult = "confirm";
  const CouponInfoStatus status = verify_(inputField->Value());
  isAccepted_ = status == CouponInfoStatus::Valid;
  problem->SetActive(!isAccepted_);
  // The status names the text: Expired shows "txt_Coupon_Message_Expired".
  messageCorrect->Owner()->SetActive(isAccepted_);
  (isAccepted_ ? messageCorrect : messageError)
      ->SetText(GameMultilingualModule::GetLocalizationText("txt_Coupon_Message_" + NameOf(status)));
  if (!isAccepted_) return;
  inputField->LoseFocus();
  inputField->SetInteractable(false);
  buttonConfirm->SetInteractable(false);
  // Half a second to read the good news; field and button are locked meanwhile.
  Tween::After(Owner(), 0.5f, [this] { ClosePanel(); });
}

void CouponInputPopup::Leave() {
  // Otherwise popupResult would change from "confirm" to "close".
  if (isAccepted_) return;  // it closes by itself
  popupResult = "close";
  ClosePanel();
}

bool CouponInputPopup::OnBackButtonPress() {
  Leave();
  // The press counts as handled even when Leave does nothing.
  return true;
}
