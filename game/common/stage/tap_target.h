// TapTarget: somebody in the room of the home who answers a tap: the player herself, a visitor. It counts when it is
// short, meets one of the colliders on this object, and nothing else has the screen.
#pragma once
#include "engine/scene/component.h"
#include "game/core/device/touch_gesture.h"

class TapTarget : public Component {
 public:
  Event<> onTap;
  COMPONENT(Component)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void OnFingerDown(const FGFingerDownGesture&);
  void OnTapped(const FGTapGesture& tap);
  double pressed_ = 0;  // when the finger went down
};
