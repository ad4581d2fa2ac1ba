// Looks along rays through meshes: for soft shade and lamps, and to see which skin cloth covers.
#pragma once
#include <embree3/rtcore.h>

#include <memory>
#include <mutex>

#include "tools/tailor/table/surface.h"

class Rays {
 public:
  explicit Rays(const std::vector<Surface*>& meshes = {});
  void Add(vec3 a, vec3 b, vec3 c);  // before the first look
  // Distance to the first triangle, `reach` when there is none. `outwards` sees only triangles from their
  // inside.
  float Look(vec3 from, vec3 way, float reach, bool outwards = false) const;
  struct Hit {
    float distance;
    int triangle = -1;  // in the order they were added
  };
  Hit Find(vec3 from, vec3 way, float reach, bool outwards = false) const;

 private:
  void Prepare() const;

  std::vector<vec3> corners_;  // three a triangle
  mutable std::once_flag isReady_;
  mutable std::unique_ptr<RTCSceneTy, decltype(&rtcReleaseScene)> scene_{nullptr, rtcReleaseScene};
};
