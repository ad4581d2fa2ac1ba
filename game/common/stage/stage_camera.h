// StageCamera: the eye of the stage. It glides from one view to the next, and a finger moves it sideways where the view
// allows that: it stretches at the edge, glides on, and comes back.
#pragma once
#include "engine/scene/component.h"
#include "game/common/stage/stage_view.h"
#include "game/core/device/touch_gesture.h"

class Camera;

class StageCamera : public Component {
 public:
  Ref<Camera> camera;
  float edge = 0.28f;          // as far as it stays there, in metres
  float furthest = 0.42f;      // as far as a finger can pull it
  float glideSeconds = 0.55f;  // from one view to the next

  void Look(StageView* view, bool atOnce);
  StageView* View() const { return view_.Get(); }
  bool IsMoving() const { return isHeld_ || std::abs(speed_) > 0.01f; }
  COMPONENT(Component, camera, edge, furthest, glideSeconds)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateUpdate() override;

 private:
  struct Shot {
    Vector3 eye;
    float tall, foot, aside, covered;
  };
  static Shot ShotOf(const StageView& view);
  void OnDrag(const FGDragGesture& drag);
  void Move(float seconds);
  void Apply(const Shot& shot);

  Ref<StageView> view_;
  Shot from_{}, now_{};
  float glided_ = 1;
  float offset_ = 0, speed_ = 0;  // sideways, in metres
  bool isHeld_ = false;
};
