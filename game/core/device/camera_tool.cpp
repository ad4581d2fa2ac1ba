/*
 * Finds scene points along rays: the corners of a camera's view at a distance, the size between
 * them, and where a ray meets a depth.
 */
#include "game/core/device/camera_tool.h"

#include <cmath>

#include "engine/scene/camera.h"

std::array<Vector3, 4> CameraTool::GetCorners(const Camera& camera, float distance) {
  const Vector3 forward = camera.ViewportRay({0.5f, 0.5f}).direction;
  const auto corner = [&](Vector2 fraction) {
    const Ray ray = camera.ViewportRay(fraction);
    // The distance counts along the middle of the view, so a slanted ray must go further: at 60
    // degrees the dot product is 0.5, and distance 10 takes 20 along the ray.
    return ray.At(distance / Dot(ray.direction, forward));
  };
  return {corner({0, 1}), corner({1, 1}), corner({0, 0}), corner({1, 0})};
}

Vector2 CameraTool::GetScreenSize(const Camera& camera, float distance) {
  const std::array<Vector3, 4> corners = GetCorners(camera, distance);
  return {std::abs(corners[0].x - corners[1].x), std::abs(corners[1].y - corners[3].y)};
}

Vector3 RayUtil::GetWorldPosByZ(const Ray& ray, float worldPosZ) {
  return ray.At((worldPosZ - ray.origin.z) / ray.direction.z);
}
