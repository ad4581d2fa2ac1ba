// FortuneWheelPopup_Normal: the wheel that is turned for tokens, and somebody laughs behind it.
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;
class SpinWheel3D;
class Text;

class FortuneWheelPopup_Normal : public UIPanel {
 public:
  Ref<SpinWheel3D> _wheel3D;
  Ref<QzButton> _spinButton, _backButton, _introButton;
  Ref<Text> _priceText;

  static Task<> Create();
  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, _wheel3D, _spinButton, _backButton, _introButton, _priceText)

 protected:
  bool OnBackButtonPress() override;

 private:
  Task<> Spin();
  void UpdateButtons();

  bool isTurning_ = false;  // also while its present flies
};
