// Button: calls `onClick` when it is tapped: pressed and released without a drag in between.
#pragma once
#include "engine/ui/selectable.h"

class Button : public Selectable, public PointerClickHandler {
 public:
  Event<> onClick;
  void OnPointerClick(PointerEvent& event) override;
  COMPONENT(Selectable, onClick)
};

// Toggle: on or off, with one of two objects showing it; in a group only one is on. A change fades from one to the
// other, one without notice shows at once.
class Toggle : public Selectable, public PointerClickHandler {
 public:
  bool isOn = false;
  Ref<SceneObject> on, off;   // what shows while it is on, and while it is off
  Ref<SceneObject> knob;      // slides to the right end while it is on
  Ref<SceneObject> group;     // toggles below it belong together
  Color onColor{0, 0, 0, 0};  // of the label while it is on; transparent: no other than usual
  Event<bool> onChanged;      // a value set by code is reported only when it differs

  void SetOn(bool newOn);
  void SetOnWithoutNotice(bool newOn);
  void OnPointerClick(PointerEvent& event) override;
  COMPONENT(Selectable, isOn, on, off, knob, group, onColor, onChanged)

 protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnUpdate() override;
  void ShowState() override;

 private:
  void ShowShare();
  Color plainColor_;   // of the label
  float knobGap_ = 0;  // from either end
  float shareOn_ = 0;  // 0 to 1 while it changes
};
