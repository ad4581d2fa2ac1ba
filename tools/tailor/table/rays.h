// Looks along rays through meshes: for soft shade, and to see which skin cloth covers.
#pragma once
#include <unordered_map>

#include "tools/tailor/table/surface.h"

class Rays {
 public:
  explicit Rays(const std::vector<Surface*>& meshes);
  void Add(vec3 a, vec3 b, vec3 c);
  // Distance to the first triangle, `reach` when there is none. `outwards` sees only triangles from their
  // inside.
  float Look(vec3 from, vec3 way, float reach, bool outwards = false) const;
  // The number of the first triangle, in the order they were added; -1 when there is none.
  int Find(vec3 from, vec3 way, float reach) const;

 private:
  struct Triangle {
    vec3 corner, a, b;
  };
  std::pair<float, int> First(vec3 from, vec3 way, float reach, bool outwards) const;
  static float Hit(const Triangle& triangle, vec3 from, vec3 way, float otherwise, bool outwards);

  std::vector<Triangle> triangles_;
  std::unordered_map<int64_t, std::vector<uint32_t>> cells_;  // triangles by place, so that a ray meets few
};
