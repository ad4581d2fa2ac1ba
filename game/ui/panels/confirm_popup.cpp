/*
 * Turns a button press into a result that a waiting coroutine picks up. The buttons meet in
 * Answer, which stores the result and closes the panel, while GetResultAsync waits for that result
 * or for the panel to go.
 */
#include "game/ui/panels/confirm_popup.h"

#include "engine/base/type_info.h"
#include "engine/scene/operation.h"
#include "engine/scene/scene_object.h"
#include "game/core/start/game_entry.h"
#include "game/ui/panels/panel_effect.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(ConfirmPopup)
OPERATIONS(ConfirmPopup, OnConfirmButtonClicked, OnCancelButtonClicked, OnCloseButtonClicked)

Task<Ref<ConfirmPopup>> ConfirmPopup::OpenAsync() {
  return GameEntry::GetModule<UIManager>().OpenUI<ConfirmPopup>("ui/ConfirmPopup");
}

Task<ConfirmPopupResult> ConfirmPopup::GetResultAsync() {
  const auto isOver = [this] {
    return result_ != ConfirmPopupResult::None || InHide() || IsDying() || IsDestroyed();
  };
  co_await Until(isOver);
  co_return result_ == ConfirmPopupResult::None ? ConfirmPopupResult::Close : result_;
}

// Asked again while it still closes, it must not give the last answer.
void ConfirmPopup::OnShow(const Arguments& args) {
  TopOrderPopup::OnShow(args);
  result_ = ConfirmPopupResult::None;
}

void ConfirmPopup::InitPanelEffect() {
  TopOrderPopup::InitPanelEffect();
  // With an EmptyPanelEffect there is no appearance to wait for, so the buttons work at once;
  // otherwise OnPlayShowEnd frees them.
  blockInput_ = !dynamic_cast<EmptyPanelEffect*>(PanelEffect());
}

void ConfirmPopup::OnPlayShowEnd() {
  blockInput_ = false;
  TopOrderPopup::OnPlayShowEnd();
}

void ConfirmPopup::SetBlackBgActive(bool active) {
  if (blackBg) blackBg->SetActive(active);
}

void ConfirmPopup::Answer(ConfirmPopupResult result) {
  if (blockInput_) return;
  // Stored before closing: a waiter that saw the panel hiding with None would report Close.
  result_ = result;
  ClosePanel();
}
