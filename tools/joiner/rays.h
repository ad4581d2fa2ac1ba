// Looks along rays through the things of a room.
#pragma once
#include "tools/joiner/interior.h"
#include "tools/tailor/table/rays.h"

class RoomRays {
 public:
  explicit RoomRays(const Interior& room);
  struct Hit {
    float distance;
    int thing = -1;  // none: nothing within reach
  };
  Hit Look(vec3 from, vec3 way, float reach) const;

 private:
  Rays rays_;
  std::vector<int> things_;  // of each triangle
};
