// The two wheels that she stands before. FortuneWheelPopup_Normal turns for tokens, FortuneWheelPopup_Gold for money; after a turn
// for tokens the golden one shows itself, and leads back while she has enough for another.
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;
class SpinWheel3D;
class Text;
struct WheelTurn;

class FortuneWheelPopup : public UIPanel {
 public:
  Ref<SpinWheel3D> _wheel3D;
  Ref<QzButton> turnButton, _backButton, _introButton;
  Ref<Text> _priceText;
  Ref<SceneObject> _jackpotFx;  // rays behind the wheel

  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, _wheel3D, turnButton, _backButton, _introButton, _priceText, _jackpotFx)

 protected:
  bool OnBackButtonPress() override;
  // The wheel goes to what it has brought, and that flies home. False: she has left before.
  Task<bool> Present(WheelTurn turn, float seconds, std::string sound);
  void UpdateButtons();
  virtual bool CanTurn() const = 0;
  virtual void Turn() = 0;
  bool isTurning_ = false;  // also while its present flies
};

class FortuneWheelPopup_Normal : public FortuneWheelPopup {
 public:
  static Task<> Create(bool autoSpin);  // autoSpin: it turns once by itself, as she has asked for
  void OnShow(const Arguments& args) override;
  COMPONENT(FortuneWheelPopup)

 protected:
  bool CanTurn() const override;
  void Turn() override { Spin().Forget(); }

 private:
  Task<> Spin();
};

class FortuneWheelPopup_Gold : public FortuneWheelPopup {
 public:
  static Task<> Create(bool isAuto = false);  // analytics learn that it came by itself
  // It is paid, and hers. The golden wheel shows it, or else she just gets it.
  static Task<> ShowTurn(WheelTurn turn);
  void OnShow(const Arguments& args) override;
  void OnDispose() override;
  COMPONENT(FortuneWheelPopup)

 protected:
  bool CanTurn() const override;
  void Turn() override;
};
