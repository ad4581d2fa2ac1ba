/*
 * Finds where rays meet simple shapes. Raycast goes through the colliders of the scenes, and Hits
 * takes the ray into a collider's own space, where one function for each shape works around the
 * origin. Distance and normal may be written even on a miss, so they count only when the answer is
 * true.
 */
#include "engine/physics/collider.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/scene.h"

REGISTER_TYPE(Collider)

static bool HitsBox(const Ray& ray, Vector3 half, float& distance, Vector3& normal) {
  // The ray is inside the box between the last entry into a pair of sides and the first exit from
  // one.
  float near = -INFINITY, far = INFINITY;
  const float origin[] = {ray.origin.x, ray.origin.y, ray.origin.z};
  const float way[] = {ray.direction.x, ray.direction.y, ray.direction.z};
  const float size[] = {half.x, half.y, half.z};
  for (int axis = 0; axis < 3; ++axis) {
    if (std::abs(way[axis]) < 1e-9f) {
      // Parallel to this pair of sides, the ray never enters between them if it starts outside.
      if (std::abs(origin[axis]) > size[axis]) return false;
      continue;
    }
    // The side that faces the ray: with half 1, origin -3 and way 1, it enters at (-1 + 3) / 1 = 2
    // and leaves at 4, with normal -1.
    const float side = way[axis] > 0 ? -1.0f : 1.0f;
    const float in = (side * size[axis] - origin[axis]) / way[axis],
                out = (-side * size[axis] - origin[axis]) / way[axis];
    if (in > near) {
      near = in;
      normal = {axis == 0 ? side : 0, axis == 1 ? side : 0, axis == 2 ? side : 0};
    }
    far = std::min(far, out);
  }
  distance = near;
  return near <= far && near >= 0;  // a ray that begins inside does not hit
}

static bool HitsSphere(const Ray& ray, Vector3 center, float radius, float& distance, Vector3& normal) {
  const Vector3 from = ray.origin - center;
  const float a = Dot(ray.direction, ray.direction), b = Dot(from, ray.direction),
              c = Dot(from, from) - radius * radius;
  // The direction needn't have length 1, so a stays in the formula. From 3 away towards a radius
  // of 1: a = 1, b = -3, c = 8, root = 1 and distance 2.
  const float root = b * b - a * c;
  // A negative c means that the ray begins inside, which is no hit, as with the box.
  if (root < 0 || c < 0) return false;
  distance = (-b - std::sqrt(root)) / a;
  normal = Normalized(ray.At(distance) - center);
  return distance >= 0;
}

// An upright tube with a half sphere at each end.
static bool HitsCapsule(const Ray& ray, float radius, float height, float& distance, Vector3& normal) {
  // Half the length of the tube between the centres of the half spheres: height 2 and radius 0.5
  // give 0.5. A height below the diameter leaves a sphere.
  const float straight = std::max(0.0f, height / 2 - radius);
  distance = INFINITY;
  const Vector3 flatOrigin{ray.origin.x, 0, ray.origin.z}, flatWay{ray.direction.x, 0, ray.direction.z};
  const float a = Dot(flatWay, flatWay), b = Dot(flatOrigin, flatWay),
              c = Dot(flatOrigin, flatOrigin) - radius * radius;
  // An upright ray has a = 0 and can only meet the ends.
  if (a > 0 && c >= 0 && b * b >= a * c) {
    const float t = (-b - std::sqrt(b * b - a * c)) / a;
    const Vector3 point = ray.At(t);
    if (t >= 0 && std::abs(point.y) <= straight) {
      distance = t;
      normal = Normalized(Vector3(point.x, 0, point.z));
    }
  }
  for (const float end : {-straight, straight}) {
    float t;
    Vector3 side;
    if (HitsSphere(ray, {0, end, 0}, radius, t, side) && t < distance) distance = t, normal = side;
  }
  return distance < INFINITY;
}

bool Collider::Hits(const Ray& worldRay, float maximumDistance, float& distance, Vector3& normal) const {
  const Matrix4 world = Owner()->WorldMatrix(), toLocal = world.Inverse();
  // The direction keeps its scale, so that distances along the ray are those of the world.
  const Ray ray{toLocal.Point(worldRay.origin) - center, toLocal.Direction(worldRay.direction)};
  bool hits = false;
  switch (shape) {
    case ColliderShape::Box:
      hits = HitsBox(ray, size / 2, distance, normal);
      break;
    case ColliderShape::Sphere:
      hits = HitsSphere(ray, {}, size.x / 2, distance, normal);
      break;
    case ColliderShape::Capsule:
      hits = HitsCapsule(ray, size.x / 2, size.y, distance, normal);
      break;
  }
  normal = Normalized(world.Direction(normal));
  return hits && distance <= maximumDistance;
}

bool Physics::Raycast(const Ray& ray, RayHit& hit, float maximumDistance, int layerMask) {
  // With length 1, distances are in units of the world.
  const Ray straight{ray.origin, Normalized(ray.direction)};
  bool found = false;
  for (Collider* collider : Scenes::FindComponents<Collider>()) {
    // The mask is shifted by the layer and its lowest bit read: -5 has only bit 2 clear, so layer
    // 2 is left out.
    if (!collider->IsRunning() || !(layerMask >> collider->Owner()->layer & 1)) continue;
    float distance;
    Vector3 normal;
    if (!collider->Hits(straight, maximumDistance, distance, normal)) continue;
    // Each hit shortens the reach for the rest, so the nearest remains, and at equal distance the
    // later one. Without a hit, the caller's hit stays untouched.
    maximumDistance = distance;
    hit = {collider, straight.At(distance), normal, distance};
    found = true;
  }
  return found;
}
