// StageCamera: which view of the stage shows, and the fingers that move it. They move a copy of their own, so that the
// next view, or the same again, begins as authored. Sideways it stretches at the edge, glides on, and comes back. Where
// a view allows zooming, two fingers choose how much of her shows, and one finger which part.
#pragma once
#include "engine/scene/component.h"
#include "game/common/stage/stage_view.h"
#include "game/core/device/touch_gesture.h"

class Camera;
class CameraDriver;

class StageCamera : public Component {
 public:
  Ref<Camera> camera;
  Ref<CameraDriver> driver;
  float edge = 0.28f;      // as far as it stays there, in metres
  float furthest = 0.42f;  // as far as a finger can pull it
  float least = 0.55f;     // metres that zooming leaves in sight
  float highest = 1.98f;   // that zooming can bring into sight; the lowest is the floor

  void Look(const StageView& view, bool atOnce);
  const StageView* View() const { return view_.Get(); }  // as authored
  StageView* Live() const { return live_.Get(); }        // the copy that shows: whoever leads it moves that
  COMPONENT(Component, camera, driver, edge, furthest, least, highest)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateUpdate() override;

 private:
  void OnDrag(const FGDragGesture& drag);
  void OnPinch(const FGPinchGesture& pinch);
  void Choose(float tall, float foot);
  void Move(float seconds);

  Ref<const StageView> view_;
  Ref<StageView> live_;           // the copy that shows
  float offset_ = 0, speed_ = 0;  // sideways, in metres
  bool isHeld_ = false;
};
