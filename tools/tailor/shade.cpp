#include "shade.h"

#include <unordered_map>

namespace {

struct Triangle {
  vec3 corner, a, b;
};

// Triangles sorted into cells, so that a ray looks at few of them.
class Space {
 public:
  explicit Space(const std::vector<Mesh*>& meshes) {
    for (const Mesh* mesh : meshes) {
      for (size_t t = 0; t + 2 < mesh->indices.size(); t += 3) {
        vec3 corner[3];
        for (size_t k = 0; k < 3; ++k) corner[k] = mesh->vertices[mesh->indices[t + k]].position;
        auto number = uint32_t(triangles_.size());
        triangles_.push_back({corner[0], corner[1] - corner[0], corner[2] - corner[0]});
        glm::ivec3 low = Cell(glm::min(corner[0], glm::min(corner[1], corner[2])));
        glm::ivec3 high = Cell(glm::max(corner[0], glm::max(corner[1], corner[2])));
        for (int z = low.z; z <= high.z; ++z) {
          for (int y = low.y; y <= high.y; ++y) {
            for (int x = low.x; x <= high.x; ++x) cells_[Key({x, y, z})].push_back(number);
          }
        }
      }
    }
  }

  // Distance to the first triangle, `reach` when there is none.
  float Look(vec3 from, vec3 way, float reach) const {
    float nearest = reach;
    int64_t last = -1;
    for (float along = 0; along < nearest + size; along += size * .5f) {
      int64_t key = Key(Cell(from + way * along));
      if (key == last) continue;
      last = key;
      auto cell = cells_.find(key);
      if (cell == cells_.end()) continue;
      for (uint32_t number : cell->second) nearest = std::min(nearest, Hit(triangles_[number], from, way, nearest));
    }
    return nearest;
  }

 private:
  static constexpr float size = 14;
  static glm::ivec3 Cell(vec3 p) { return glm::ivec3(glm::floor(p / size)) + 512; }
  static int64_t Key(glm::ivec3 cell) { return (int64_t(cell.z) << 40) | (int64_t(cell.y) << 20) | int64_t(cell.x); }

  static float Hit(const Triangle& triangle, vec3 from, vec3 way, float otherwise) {
    vec3 side = glm::cross(way, triangle.b);
    float area = glm::dot(triangle.a, side);
    if (std::abs(area) < 1e-6f) return otherwise;
    vec3 away = from - triangle.corner;
    float u = glm::dot(away, side) / area;
    vec3 up = glm::cross(away, triangle.a);
    float v = glm::dot(way, up) / area, distance = glm::dot(triangle.b, up) / area;
    return u < 0 || v < 0 || u + v > 1 || distance < .05f ? otherwise : distance;
  }

  std::vector<Triangle> triangles_;
  std::unordered_map<int64_t, std::vector<uint32_t>> cells_;
};

}  // namespace

void BakeOpenness(const std::vector<Mesh*>& meshes, const std::vector<Mesh*>& shading, float reach) {
  Space space(shading);
  constexpr int rays = 40;
  for (Mesh* mesh : meshes) {
    mesh->ForEach([&](Vertex& vertex) {
      vec3 up = vertex.normal, side = glm::normalize(glm::cross(up, std::abs(up.y) < .9f ? vec3(0, 1, 0) : vec3(1, 0, 0)));
      vec3 across = glm::cross(up, side), from = vertex.position + up * 1.2f;
      float seen = 0;
      for (int i = 0; i < rays; ++i) {  // spread evenly by the golden angle, more of them upwards
        float angle = float(i) * 2.39996f, out = std::sqrt((float(i) + .5f) / rays) * .98f;
        vec3 way = (side * std::cos(angle) + across * std::sin(angle)) * out + up * std::sqrt(1 - out * out);
        seen += space.Look(from, way, reach) / reach;
      }
      vertex.open *= seen / rays;
    });
  }
}
