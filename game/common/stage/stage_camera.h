// StageCamera: the eye of the stage. It glides from one view to the next, and a finger moves it sideways where the view
// allows that: it stretches at the edge, glides on, and comes back. Where it allows zooming, two fingers choose how much
// of her shows, and one finger which part; the next view forgets it.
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
  float least = 0.55f;         // metres that zooming leaves in sight
  float highest = 1.98f;       // that zooming can bring into sight; the lowest is the floor

  void Look(StageView* view, bool atOnce);
  StageView* View() const { return view_.Get(); }
  float Covered() const { return view_ ? ShotOf(*view_).covered : 0; }  // the height of the sheet below its view
  bool IsMoving() const { return isHeld_ || std::abs(speed_) > 0.01f; }
  COMPONENT(Component, camera, edge, furthest, glideSeconds, least, highest)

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
  void OnPinch(const FGPinchGesture& pinch);
  void Choose(float tall, float foot);
  float HeightAt(float y) const;
  void Move(float seconds);
  void Apply(const Shot& shot);

  Ref<StageView> view_;
  Shot from_{}, now_{};
  Shot chosen_{};  // by her fingers
  bool isChosen_ = false;
  float glided_ = 1;
  float offset_ = 0, speed_ = 0;  // sideways, in metres
  bool isHeld_ = false;
};
