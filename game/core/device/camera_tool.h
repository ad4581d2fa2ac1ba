// What a camera sees at a distance, and where a ray reaches a depth.
#pragma once
#include <array>

#include "engine/base/math.h"

class Camera;

namespace CameraTool {
// Of the view, `distance` before the camera: upper left, upper right, lower left, lower right.
std::array<Vector3, 4> GetCorners(const Camera& camera, float distance);
Vector2 GetScreenSize(const Camera& camera, float distance);  // in the units of the scene
}  // namespace CameraTool

namespace RayUtil {
Vector3 GetWorldPosByZ(const Ray& ray, float worldPosZ);  // of a ray that isn't parallel to that depth
}
