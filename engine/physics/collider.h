// Colliders: simple shapes that rays find in the scene. A layer mask has one bit a layer; layer 2 is left out
// unless it is asked for.
#pragma once
#include <cmath>

#include "engine/base/enumeration.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

ENUM(ColliderShape, int, Box, Sphere, Capsule)

class Collider : public Component {
 public:
  ColliderShape shape = ColliderShape::Box;
  Vector3 center;
  Vector3 size{1, 1, 1};  // of a box; x is the diameter and y the height of the others

  // In the collider's own space; false when the ray misses.
  bool Hits(const Ray& worldRay, float maximumDistance, float& distance, Vector3& normal) const;
  COMPONENT(Component, shape, center, size)
};

struct RayHit {
  Ref<Collider> collider;
  Vector3 point, normal;
  float distance = 0;
};

namespace Physics {
constexpr int AllButIgnored = -5;
// The nearest hit.
bool Raycast(const Ray& ray, RayHit& hit, float maximumDistance = INFINITY, int layerMask = AllButIgnored);
}  // namespace Physics
