// EventSystem: turns fingers and wheel into pointer events for the UI. There is one, on the UI root; without it
// nothing of the UI can be touched.
//
// A release gives up, click and end of drag, in this order. A drag starts past a threshold; when it begins on
// another object than the pressed one, that one gets its "up" and no click follows: a swipe that starts on a
// buy button must not buy.
#pragma once
#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "engine/ui/pointer_event.h"

struct UiHit {
  Ref<SceneObject> object;
  int layer = 0;
};

class EventSystem : public Component {
 public:
  float dragThreshold = 12;  // in authored units

  static EventSystem* Current();  // null when there is none

  void Process();  // the input step of the frame

  // Everything under a screen point, the topmost first.
  static void Raycast(Vector2 point, std::vector<UiHit>& hits);
  static bool IsOverUi(Vector2 point);
  static bool IsOver(const SceneObject& object, Vector2 point);  // the topmost thing there belongs to it
  // While gestures are delivered: whether the finger was over the UI when the frame's input began. The tap that
  // closes a popup must not fall through to the scene behind it.
  bool WasOverUi(int finger) const;

  COMPONENT(Component, dragThreshold)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  struct Touch {
    PointerEvent event;
    Ref<SceneObject> clicked;  // the click handler found at the press
    bool overUi = false;
  };
  void Press(Touch& touch);
  void Move(Touch& touch);
  void Release(Touch& touch, bool cancelled);
  void Wheel(Vector2 position, float amount);

  // Shared, because a handler may switch the event system off, and end all touches, in the middle of one.
  std::vector<std::shared_ptr<Touch>> touches_;
};
