#include "tools/joiner/rays.h"

RoomRays::RoomRays(const Interior& room) {
  for (size_t n = 0; n < room.things.size(); ++n) {
    if (room.things[n].material.isSheer) continue;
    const Solid& solid = room.things[n].solid;
    const auto corner = [&](size_t i) { return solid.corners[solid.triangles[i]].position; };
    for (size_t i = 0; i < solid.triangles.size(); i += 3) {
      rays_.Add(corner(i), corner(i + 1), corner(i + 2));
      things_.push_back(int(n));
    }
  }
}

RoomRays::Hit RoomRays::Look(vec3 from, vec3 way, float reach) const {
  const Rays::Hit hit = rays_.Find(from, way, reach);
  return {hit.distance, hit.triangle < 0 ? -1 : things_[size_t(hit.triangle)]};
}
