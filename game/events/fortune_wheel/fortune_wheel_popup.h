// FortuneWheelPopup_Normal: the wheel that is turned for tokens, and somebody laughs behind it.
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class QzButton;
class SpinWheel3D;
class Text;
struct RewardConfig;

class FortuneWheelRewardItem : public Component {  // a field: parts/WheelField
 public:
  Ref<LoadableImage> _icon;
  Ref<Text> _count;
  Ref<SceneObject> _fxGo;  // its light
  void SetData(const RewardConfig& reward);
  COMPONENT(Component, _icon, _count, _fxGo)
};

class FortuneWheelPopup_Normal : public UIPanel {
 public:
  Ref<SpinWheel3D> _wheel3D;
  Ref<QzButton> _spinButton, _backButton;
  Ref<Text> _priceText;

  static Task<> Create();
  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, _wheel3D, _spinButton, _backButton, _priceText)

 protected:
  bool OnBackButtonPress() override;

 private:
  Task<> Spin();
  void UpdateButtons();
  std::vector<FortuneWheelRewardItem*> Fields() const;

  bool isTurning_ = false;  // also while its present flies
};
