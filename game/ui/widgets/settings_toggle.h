// SettingsToggle: a switch that clicks. It takes the next tap once its knob has arrived.
#pragma once
#include "engine/ui/button.h"

class SettingsToggle : public Toggle {
 public:
  void OnPointerClick(PointerEvent& event) override;
  COMPONENT(Toggle)

 private:
  double readyAt_ = 0;  // in real time
};
