// GameStandbyTip: a hint for a player who doesn't know how to go on. It comes when she hasn't touched the screen for a while, and
// goes at the next touch.
#pragma once
#include "engine/base/enumeration.h"
#include "engine/scene/component.h"

class Text;

ENUM(TipShowMode, int, Once = 0, Loop = 1)

class GameStandbyTip : public Component {
 public:
  Ref<Text> label;
  float waitTime = 5;
  TipShowMode showMode = TipShowMode::Once;

  void SetShowEnable(bool isEnabled);  // from now on she may need it
  COMPONENT(Component, label, waitTime, showMode)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  void Show(bool isShown);
  bool isEnabled_ = false, isShown_ = false;
  float idle_ = 0;
};
