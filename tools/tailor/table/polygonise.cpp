#include "tools/tailor/table/surface.h"

// Surface nets: one vertex in each cell that the surface crosses. Blocks far from the surface are skipped.
namespace {

constexpr int block = 8;

class Grid {
 public:
  Grid(const Field& solid, vec3 low, vec3 high, float cell) : cell_(cell) {
    low_ = glm::floor(low / cell) * cell;  // the middle plane falls on samples: mirrored shapes stay apart
    size_ = glm::ivec3((high - low_) / cell) / block * block + block + 1;
    distance_.assign(size_t(size_.x) * size_t(size_.y) * size_t(size_.z), 1e3f);
    glm::ivec3 blocks = (size_ - 1) / block;
    Parallel(size_t(blocks.y * blocks.z), [&](size_t task) {
      for (int x = 0; x < blocks.x; ++x) {
        Sample(solid, glm::ivec3(x, int(task) % blocks.y, int(task) / blocks.y) * block);
      }
    });
  }

  float& At(glm::ivec3 i) { return distance_[Index(i)]; }
  size_t Index(glm::ivec3 i) const {
    return (size_t(i.z) * size_t(size_.y) + size_t(i.y)) * size_t(size_.x) + size_t(i.x);
  }
  vec3 Place(vec3 i) const { return low_ + i * cell_; }
  glm::ivec3 Size() const { return size_; }

 private:
  void Sample(const Field& solid, glm::ivec3 from) {
    float middle = solid(Place(vec3(from) + block * .5f));
    bool far = std::abs(middle) > block * cell_ * 1.5f;
    glm::ivec3 to = from + block;
    for (int axis = 0; axis < 3; ++axis) to[axis] += to[axis] == size_[axis] - 1 ? 1 : 0;
    for (int z = from.z; z < to.z; ++z) {
      for (int y = from.y; y < to.y; ++y) {
        for (int x = from.x; x < to.x; ++x) At({x, y, z}) = far ? middle : solid(Place(vec3(x, y, z)));
      }
    }
  }

  vec3 low_;
  float cell_;
  glm::ivec3 size_;
  std::vector<float> distance_;
};

glm::ivec3 Corner(int i) { return {i & 1, i >> 1 & 1, i >> 2}; }

}  // namespace

Surface Polygonise(const Field& solid, vec3 low, vec3 high, float cell) {
  Grid grid(solid, low, high, cell);
  glm::ivec3 size = grid.Size();
  Surface mesh;
  std::vector<int> vertexOf(grid.Index(size - 1) + 1, -1);
  for (int z = 0; z + 1 < size.z; ++z) {
    for (int y = 0; y + 1 < size.y; ++y) {
      for (int x = 0; x + 1 < size.x; ++x) {
        float corner[8];
        int inside = 0;
        for (int i = 0; i < 8; ++i) {
          corner[i] = grid.At(glm::ivec3(x, y, z) + Corner(i));
          inside += corner[i] < 0;
        }
        if (inside == 0 || inside == 8) continue;
        vec3 sum(0);
        int crossings = 0;
        for (int a = 0; a < 8; ++a) {
          for (int bit : {1, 2, 4}) {
            int b = a | bit;
            if (b == a || (corner[a] < 0) == (corner[b] < 0)) continue;
            sum += glm::mix(vec3(Corner(a)), vec3(Corner(b)), corner[a] / (corner[a] - corner[b]));
            ++crossings;
          }
        }
        vertexOf[grid.Index({x, y, z})] = int(mesh.vertices.size());
        mesh.vertices.emplace_back().position = grid.Place(vec3(x, y, z) + sum / float(crossings));
      }
    }
  }
  for (int z = 1; z + 1 < size.z; ++z) {
    for (int y = 1; y + 1 < size.y; ++y) {
      for (int x = 1; x + 1 < size.x; ++x) {
        glm::ivec3 here(x, y, z);
        bool inside = grid.At(here) < 0;
        for (int axis = 0; axis < 3; ++axis) {
          glm::ivec3 next(0), u(0), v(0);
          next[axis] = u[(axis + 1) % 3] = v[(axis + 2) % 3] = 1;
          if (inside == (grid.At(here + next) < 0)) continue;
          int a = vertexOf[grid.Index(here - u - v)], b = vertexOf[grid.Index(here - v)];
          int c = vertexOf[grid.Index(here)], d = vertexOf[grid.Index(here - u)];
          if ((a | b | c | d) < 0) continue;
          if (!inside) std::swap(b, d);
          for (int i : {a, b, c, a, c, d}) mesh.indices.push_back(uint32_t(i));
        }
      }
    }
  }
  mesh.ForEach([&](SurfaceVertex& vertex) { vertex.position = OnSurface(solid, vertex.position, 2); });
  return mesh;
}
