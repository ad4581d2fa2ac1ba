// BrowseCamera: the player looks around in a studio: one finger moves the camera, two bring it nearer. It never shows more
// than the rectangle of the BrowseTarget on its object.
#pragma once
#include "engine/scene/component.h"
#include "game/home/studio/browse_motion.h"

class BrowseCamera : public Component {
 public:
  BrowseMotionSettings moveSettings, zoomSettings{.viewportUnitRatio = 15};
  Event<> onMotionBegan, onMotionEnded;  // not between two gestures that follow each other

  void SetTarget(BrowseTarget* target);
  void MoveBegin();
  void MoveDelta(Vector2 pixels) { movement_.Move(pixels); }
  void MoveEnd() { movement_.End(); }
  void ZoomBegin(Vector2 pixel);
  void ZoomDelta(Vector2 pixel, float pixels) { zoom_.Move(pixel, pixels); }
  void ZoomEnd() { zoom_.End(); }
  void Tick(float seconds);

  bool IsMoving() const { return movement_.IsActive(); }
  bool IsZooming() const { return zoom_.IsActive(); }
  int Flags() const { return isReady_ ? movement_.Flags() : BrowsableNone; }  // where one can still go
  Vector3 CorrectWorldPosition(Vector3 position) const;                       // into what can be looked at
  COMPONENT(Component, moveSettings, zoomSettings)

 protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnLateUpdate() override;
  void OnDisabled() override;

 private:
  void OnBegan();
  void OnEnded();

  Ref<BrowseTarget> target_;
  CameraMovement movement_;
  CameraZoom zoom_;
  bool isReady_ = false;
};
