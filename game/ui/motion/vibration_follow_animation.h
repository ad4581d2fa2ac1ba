// VibrationFollowAnimation: lets an animation's events shake the phone:
//   <Event time="0.2" call="OnVibrate" argument="Soft"/>
#pragma once
#include <string>

#include "engine/scene/component.h"

class HapticSource;

class VibrationFollowAnimation : public Component {
 public:
  Ref<HapticSource> SpringHapticSource;       // for "Wobble"
  void OnVibrate(std::string vibrationType);  // "Soft", "Light" or "Wobble"
  COMPONENT(Component, SpringHapticSource)
};
