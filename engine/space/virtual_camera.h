// VirtualCamera: one way to see the scene. Its object is the eye. Nothing is drawn by it: a CameraDriver leads the
// scene's real camera to the one that counts.
#pragma once
#include "engine/scene/camera_shot.h"
#include "engine/scene/component.h"

class VirtualCamera : public Component {
 public:
  int priority = 0;  // the highest counts; among equals the one that was switched on last
  float fieldOfView = 35, nearPlane = 0.1f, farPlane = 100;
  Vector2 shift;

  virtual CameraShot Shot() const;
  void SetShot(const CameraShot& shot);                     // "move it to where the scene camera is"
  static VirtualCamera* First(std::uint32_t layers = ~0u);  // the one that counts; null when all are off
  COMPONENT(Component, priority, fieldOfView, nearPlane, farPlane, shift)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
};
