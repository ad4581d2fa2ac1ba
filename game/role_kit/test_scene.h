// TestScene: the scenes "MorphTest", "ClippingTest" and "MakeupTest". They lie beside the home, which waits behind them.
#pragma once
#include "game/ui/panels/ui_back_service.h"

class Camera;
class QzButton;

class TestScene : public BackKeyBehaviour {
 public:
  static void Open(std::string_view sceneName);

  Ref<QzButton> leave;
  COMPONENT(BackKeyBehaviour, leave)

 protected:
  void OnStart() override;
  bool HandleBackButtonPress() override;

 private:
  void Leave();
};
