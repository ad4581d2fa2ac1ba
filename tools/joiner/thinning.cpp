#include "tools/joiner/thinning.h"

#include <meshoptimizer.h>

#include <algorithm>
#include <map>

static vec3 PositionOf(const RoomCorner& corner) {
  return {corner.position[0], corner.position[1], corner.position[2]};
}

// One corner for all that lie and face alike.
static std::vector<uint32_t> Joined(const std::vector<uint32_t>& triangles, const std::vector<vec3>& normals,
                                    std::span<const RoomCorner> corners) {
  std::map<std::array<int, 3>, std::vector<uint32_t>> places;
  std::vector<uint32_t> joined;
  for (uint32_t i : triangles) {
    const glm::ivec3 p(glm::round(PositionOf(corners[i]) * 20.f));
    std::vector<uint32_t>& here = places[{p.x, p.y, p.z}];
    auto same =
        std::ranges::find_if(here, [&](uint32_t k) { return glm::dot(normals[k], normals[i]) > .97f; });
    joined.push_back(same != here.end() ? *same : here.emplace_back(i));
  }
  return joined;
}

std::vector<uint32_t> Thinned(const std::vector<uint32_t>& triangles, const std::vector<vec3>& normals,
                              std::span<const RoomCorner> corners, float error) {
  constexpr float relief = 4;  // centimetres, for the whole way from black to white
  if (triangles.empty()) return {};
  std::vector<vec3> raised;
  vec3 low(1e9f), high(-1e9f);
  for (size_t i = 0; i < corners.size(); ++i) {
    const RoomCorner& corner = corners[i];
    const vec3 p = PositionOf(corner);
    low = glm::min(low, p), high = glm::max(high, p);
    const float bright = float(corner.colour[0] + 2 * corner.colour[1] + corner.colour[2]) / 1020;
    raised.push_back(p + normals[i] * (relief * bright));
  }
  const vec3 size = high - low;
  const float share = std::min(error / std::max({size.x, size.y, size.z, 1.f}), .05f);
  const std::vector<uint32_t> joined = Joined(triangles, normals, corners);
  std::vector<uint32_t> few(joined.size());
  few.resize(meshopt_simplify(few.data(), joined.data(), joined.size(), &raised[0].x, raised.size(),
                              sizeof(vec3), 0, share, 0, nullptr));
  return few;
}
