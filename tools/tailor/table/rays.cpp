#include "tools/tailor/table/rays.h"

namespace {

constexpr float cellSize = 14;

glm::ivec3 CellOf(vec3 p) { return glm::ivec3(glm::floor(p / cellSize)) + 512; }
int64_t KeyOf(glm::ivec3 cell) { return (int64_t(cell.z) << 40) | (int64_t(cell.y) << 20) | int64_t(cell.x); }

}  // namespace

Rays::Rays(const std::vector<Surface*>& meshes) {
  for (const Surface* mesh : meshes) {
    auto corner = [&](size_t i) { return mesh->vertices[mesh->indices[i]].position; };
    for (size_t t = 0; t + 2 < mesh->indices.size(); t += 3) Add(corner(t), corner(t + 1), corner(t + 2));
  }
}

void Rays::Add(vec3 a, vec3 b, vec3 c) {
  auto number = uint32_t(triangles_.size());
  triangles_.push_back({a, b - a, c - a});
  constexpr float margin =
      cellSize * .25f;  // a ray looks into cells in steps, and may miss the corner of one
  const glm::ivec3 low = CellOf(glm::min(a, glm::min(b, c)) - margin),
                   high = CellOf(glm::max(a, glm::max(b, c)) + margin);
  for (int z = low.z; z <= high.z; ++z) {
    for (int y = low.y; y <= high.y; ++y) {
      for (int x = low.x; x <= high.x; ++x) cells_[KeyOf({x, y, z})].push_back(number);
    }
  }
}

float Rays::Look(vec3 from, vec3 way, float reach, bool outwards) const {
  return First(from, way, reach, outwards).first;
}

int Rays::Find(vec3 from, vec3 way, float reach) const { return First(from, way, reach, false).second; }

std::pair<float, int> Rays::First(vec3 from, vec3 way, float reach, bool outwards) const {
  float nearest = reach;
  int first = -1;
  int64_t last = -1;
  for (float along = 0; along < nearest + cellSize; along += cellSize * .5f) {
    int64_t key = KeyOf(CellOf(from + way * along));
    if (key == last) continue;
    last = key;
    auto cell = cells_.find(key);
    if (cell == cells_.end()) continue;
    for (uint32_t number : cell->second) {
      const float distance = Hit(triangles_[number], from, way, nearest, outwards);
      if (distance >= nearest) continue;
      nearest = distance;
      first = int(number);
    }
  }
  return {nearest, first};
}

float Rays::Hit(const Triangle& triangle, vec3 from, vec3 way, float otherwise, bool outwards) {
  vec3 side = glm::cross(way, triangle.b);
  float area = glm::dot(triangle.a, side);
  if (std::abs(area) < 1e-6f || (outwards && area > 0)) return otherwise;
  vec3 away = from - triangle.corner, up = glm::cross(away, triangle.a);
  float u = glm::dot(away, side) / area, v = glm::dot(way, up) / area,
        distance = glm::dot(triangle.b, up) / area;
  return u < 0 || v < 0 || u + v > 1 || distance < .05f ? otherwise : distance;
}
