// CameraShot: where a camera stands, and what its lens takes in.
#pragma once
#include "engine/base/math.h"

class Camera;

struct CameraShot {
  Vector3 position;
  Quaternion rotation;
  float fieldOfView = 35, nearPlane = 0.1f, farPlane = 100;
  Vector2 shift;  // as in Camera

  static CameraShot Of(const Camera& camera);
  void ApplyTo(Camera& camera) const;
  Matrix4 Projection(float aspect) const;
  friend bool operator==(const CameraShot&, const CameraShot&) = default;
};

// On the way from one to the other. The edges of the picture move evenly: nothing swells in between.
CameraShot Mixed(const CameraShot& from, const CameraShot& to, float share);
