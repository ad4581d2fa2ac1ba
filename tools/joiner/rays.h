// Looks along rays through the triangles of a room.
#pragma once
#include "tools/joiner/interior.h"

class RoomRays {
 public:
  explicit RoomRays(const Interior& room);
  struct Hit {
    float distance;
    int thing = -1;  // none: nothing within reach
  };
  Hit Look(vec3 from, vec3 way, float reach) const;

 private:
  struct Triangle {
    vec3 corner, a, b;
    int thing;
  };
  struct Node {
    vec3 low, high;
    int first, count;  // count 0: the first of two further nodes, which lie side by side
  };
  void Split(int node);
  std::vector<Triangle> triangles_;
  std::vector<Node> nodes_;
};
