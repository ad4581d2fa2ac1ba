#include "tools/tailor/table/surface.h"

#include <meshoptimizer.h>

#include <map>

void Surface::Add(const Surface& other) {
  auto base = uint32_t(vertices.size());
  vertices.insert(vertices.end(), other.vertices.begin(), other.vertices.end());
  for (uint32_t i : other.indices) indices.push_back(base + i);
}

void Surface::Mirror() {
  for (SurfaceVertex& vertex : vertices) {
    vertex.position.x = -vertex.position.x;
    vertex.normal.x = -vertex.normal.x;
    vertex.fuller.x = -vertex.fuller.x;
  }
  for (size_t i = 0; i + 2 < indices.size(); i += 3) std::swap(indices[i + 1], indices[i + 2]);
}

void Surface::DropUnusedVertices() {
  std::vector<int> moved(vertices.size(), -1);
  std::vector<SurfaceVertex> used;
  for (uint32_t& i : indices) {
    if (moved[i] < 0) {
      moved[i] = int(used.size());
      used.push_back(vertices[i]);
    }
    i = uint32_t(moved[i]);
  }
  vertices.swap(used);
}

void Surface::ForEach(const std::function<void(SurfaceVertex&)>& change) {
  constexpr size_t batch = 256;
  Parallel((vertices.size() + batch - 1) / batch, [&](size_t task) {
    for (size_t i = task * batch; i < std::min(vertices.size(), (task + 1) * batch); ++i) change(vertices[i]);
  });
}

static SurfaceVertex Between(const SurfaceVertex& a, const SurfaceVertex& b, float t) {
  SurfaceVertex vertex = t < .5f ? a : b;
  vertex.position = glm::mix(a.position, b.position, t);
  vertex.normal = glm::normalize(glm::mix(a.normal, b.normal, t) + vec3(0, 0, 1e-6f));
  vertex.fuller = glm::mix(a.fuller, b.fuller, t);
  vertex.cloth = glm::mix(a.cloth, b.cloth, t);
  vertex.open = glm::mix(a.open, b.open, t);
  vertex.streak = glm::mix(a.streak, b.streak, t);
  vertex.edge = glm::mix(a.edge, b.edge, t);
  return vertex;
}

Surface Cut(const Surface& mesh, const Region& keep) {
  Surface out;
  out.vertices = mesh.vertices;
  std::vector<float> kept(mesh.vertices.size());
  Parallel(kept.size() / 512 + 1, [&](size_t task) {
    for (size_t i = task * 512; i < std::min(kept.size(), (task + 1) * 512); ++i) {
      kept[i] = keep(mesh.vertices[i]);
      if (std::abs(kept[i]) < .06f) kept[i] = kept[i] < 0 ? -.06f : .06f;  // no slivers
    }
  });
  std::map<std::pair<uint32_t, uint32_t>, uint32_t> made;
  auto crossing = [&](uint32_t a, uint32_t b) {
    auto key = std::minmax(a, b);
    auto [place, fresh] = made.try_emplace({key.first, key.second}, uint32_t(out.vertices.size()));
    if (fresh)
      out.vertices.push_back(Between(mesh.vertices[a], mesh.vertices[b], kept[a] / (kept[a] - kept[b])));
    return place->second;
  };
  for (size_t t = 0; t < mesh.indices.size(); t += 3) {
    uint32_t corners[4];
    int count = 0;
    for (size_t k = 0; k < 3; ++k) {
      uint32_t a = mesh.indices[t + k], b = mesh.indices[t + (k + 1) % 3];
      if (kept[a] > 0) corners[count++] = a;
      if ((kept[a] > 0) != (kept[b] > 0)) corners[count++] = crossing(a, b);
    }
    for (int k = 2; k < count; ++k)
      out.indices.insert(out.indices.end(), {corners[0], corners[k - 1], corners[k]});
  }
  out.DropUnusedVertices();
  return out;
}

void Thin(Surface& mesh, size_t triangles, float error,
          const std::function<vec3(const SurfaceVertex&)>& ripple, bool keepsBorder) {
  if (mesh.indices.empty()) return;
  std::vector<vec3> points;
  vec3 low(1e9f), high(-1e9f);
  for (const SurfaceVertex& vertex : mesh.vertices) {
    points.push_back(vertex.position + (ripple ? ripple(vertex) : vec3(0)));
    low = glm::min(low, points.back());
    high = glm::max(high, points.back());
  }
  vec3 size = high - low;
  float scale = std::max(size.x, std::max(size.y, size.z));
  std::vector<uint32_t> out(mesh.indices.size());
  out.resize(meshopt_simplify(out.data(), mesh.indices.data(), mesh.indices.size(), &points[0].x,
                              points.size(), sizeof(vec3), std::min(triangles * 3, mesh.indices.size()),
                              error / scale, keepsBorder ? meshopt_SimplifyLockBorder : 0, nullptr));
  mesh.indices.swap(out);
  mesh.DropUnusedVertices();
}

void Raise(Surface& mesh, float height, float depth) {
  for (SurfaceVertex& vertex : mesh.vertices) vertex.position += vertex.normal * height;
  std::map<std::pair<uint32_t, uint32_t>, bool> edges;
  for (size_t t = 0; t < mesh.indices.size(); t += 3) {
    for (size_t k = 0; k < 3; ++k) edges[{mesh.indices[t + k], mesh.indices[t + (k + 1) % 3]}] = true;
  }
  std::map<uint32_t, uint32_t> folded;
  auto inner = [&](uint32_t i) {
    auto [place, fresh] = folded.try_emplace(i, uint32_t(mesh.vertices.size()));
    if (fresh) {
      SurfaceVertex vertex = mesh.vertices[i];
      vertex.position -= vertex.normal * depth;
      vertex.open *= .7f;
      mesh.vertices.push_back(vertex);
    }
    return place->second;
  };
  for (auto& [edge, one] : edges) {
    auto [a, b] = edge;
    if (edges.count({b, a})) continue;
    uint32_t c = inner(a), d = inner(b);
    mesh.indices.insert(mesh.indices.end(), {b, a, c, b, c, d});
  }
}

void SmoothNormals(Surface& mesh) {
  for (SurfaceVertex& vertex : mesh.vertices) vertex.normal = vec3(0);
  for (size_t t = 0; t < mesh.indices.size(); t += 3) {
    SurfaceVertex *a = &mesh.vertices[mesh.indices[t]], *b = &mesh.vertices[mesh.indices[t + 1]],
                  *c = &mesh.vertices[mesh.indices[t + 2]];
    vec3 normal = glm::cross(b->position - a->position, c->position - a->position);
    for (SurfaceVertex* vertex : {a, b, c}) vertex->normal += normal;
  }
  for (SurfaceVertex& vertex : mesh.vertices)
    vertex.normal = glm::normalize(vertex.normal + vec3(0, 0, 1e-6f));
}

Surface Sheet(int rows, int columns, bool closed,
              const std::function<SurfaceVertex(int row, int column)>& at) {
  Surface mesh;
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column) mesh.vertices.push_back(at(row, column));
  }
  for (int row = 0; row + 1 < rows; ++row) {
    for (int column = 0; column + (closed ? 0 : 1) < columns; ++column) {
      auto a = uint32_t(row * columns + column), b = uint32_t(row * columns + (column + 1) % columns);
      uint32_t c = a + uint32_t(columns), d = b + uint32_t(columns);
      mesh.indices.insert(mesh.indices.end(), {a, c, b, b, c, d});
    }
  }
  SmoothNormals(mesh);
  return mesh;
}
