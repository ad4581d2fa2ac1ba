// ConfirmPopup: asks the player a question, whose texts stand in its template.
//
//   const Ref<ConfirmPopup> popup = co_await ConfirmPopup::OpenAsync();
//   if (popup && co_await popup->GetResultAsync() == ConfirmPopupResult::Confirm) KeepOutfit();
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/top_order_popup.h"

ENUM(ConfirmPopupResult, int, None = 0, Confirm = 1, Cancel = 2, Close = 3)

class ConfirmPopup : public TopOrderPopup {
 public:
  Ref<SceneObject> blackBg;

  static Task<Ref<ConfirmPopup>> OpenAsync();
  Task<ConfirmPopupResult> GetResultAsync();  // Close, when the popup goes without an answer
  void SetBlackBgActive(bool active);
  void OnShow(const Arguments& args) override;

  void OnConfirmButtonClicked() { Answer(ConfirmPopupResult::Confirm); }
  void OnCancelButtonClicked() { Answer(ConfirmPopupResult::Cancel); }
  void OnCloseButtonClicked() { Answer(ConfirmPopupResult::Close); }
  COMPONENT(TopOrderPopup, blackBg)

 protected:
  void InitPanelEffect() override;
  void OnPlayShowEnd() override;

 private:
  void Answer(ConfirmPopupResult result);

  ConfirmPopupResult result_ = ConfirmPopupResult::None;
  bool blockInput_ = false;  // until it has fully appeared
};
