/*
 * Takes a camera's placement and lens out as a plain value, writes it back, builds the projection
 * from it and blends two such values. Camera::Projection comes through here too, so a change to
 * the lens math reaches each camera without an ownProjection.
 */
#include "engine/scene/camera_shot.h"

#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"

CameraShot CameraShot::Of(const Camera& camera) {
  return {camera.Owner()->Position(),
          camera.Owner()->Rotation(),
          camera.fieldOfView,
          camera.nearPlane,
          camera.farPlane,
          camera.shift};
}

void CameraShot::ApplyTo(Camera& camera) const {
  camera.Owner()->SetPosition(position);
  camera.Owner()->SetRotation(rotation);
  camera.fieldOfView = fieldOfView;
  camera.nearPlane = nearPlane;
  camera.farPlane = farPlane;
  camera.shift = shift;
}

Matrix4 CameraShot::Projection(float aspect) const {
  Matrix4 projection = Matrix4::Perspective(fieldOfView, aspect, nearPlane, farPlane);
  projection.m[8] += shift.x;  // times z, which is w
  projection.m[9] += shift.y;
  return projection;
}

CameraShot Mixed(const CameraShot& from, const CameraShot& to, float share) {
  // The ends come back exactly, without rounding, and a share outside 0 to 1 does not overshoot.
  if (share <= 0) return from;
  if (share >= 1) return to;
  const auto mixed = [share](float a, float b) { return a + (b - a) * share; };
  const auto halfHeight = [](const CameraShot& shot) {
    return std::tan(shot.fieldOfView * DegreesToRadians / 2);
  };
  // Mixes tangents, not angles: halfway from 90 degrees (1) to 53.13 (0.5) is 0.75, or about 73.74
  // degrees.
  const float fromHalf = halfHeight(from), toHalf = halfHeight(to), half = mixed(fromHalf, toHalf);
  CameraShot shot;
  shot.position = from.position + (to.position - from.position) * share;
  shot.rotation = Slerp(from.rotation, to.rotation, share);
  shot.fieldOfView = 2 * std::atan(half) / DegreesToRadians;
  shot.nearPlane = mixed(from.nearPlane, to.nearPlane);
  shot.farPlane = mixed(from.farPlane, to.farPlane);
  // Shifts count in half pictures, so they are mixed as offsets at distance 1 and divided back:
  // 0.3 * 1 and 0 * 0.5 give 0.15 / 0.75 = 0.2 halfway.
  if (half > 0)
    shot.shift = {mixed(from.shift.x * fromHalf, to.shift.x * toHalf) / half,
                  mixed(from.shift.y * fromHalf, to.shift.y * toHalf) / half};
  return shot;
}
