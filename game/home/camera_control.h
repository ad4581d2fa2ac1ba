// CameraControl: answers camera signals with the stage's views.
#pragma once
#include "engine/scene/component.h"
#include "game/core/basics/arguments.h"

class CameraControl : public Component {
 public:
  bool ignoresSignals = false;  // while a panel leads the camera itself
  COMPONENT(Component, ignoresSignals)

 protected:
  void OnCreated() override;

 private:
  void OnMenu(const Arguments& state);
  void OnDress(const Arguments& typeAndCategory);
};
