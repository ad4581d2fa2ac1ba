#include "tools/tailor/table/edges.h"

#include <stdexcept>

vec3 Border::Middle() const {
  vec3 sum(0);
  for (const SurfaceVertex& point : points) sum += point.position;
  return sum / float(points.size());
}

namespace {

using Loop = std::vector<uint32_t>;

std::vector<Loop> LoopsOf(const Surface& mesh) {
  std::map<std::pair<uint32_t, uint32_t>, bool> sides;
  for (size_t t = 0; t < mesh.indices.size(); t += 3) {
    for (size_t k = 0; k < 3; ++k) sides[{mesh.indices[t + k], mesh.indices[t + (k + 1) % 3]}] = true;
  }
  std::map<uint32_t, uint32_t> next;
  for (auto& [side, one] : sides) {
    if (!sides.count({side.second, side.first})) next[side.first] = side.second;
  }
  std::vector<Loop> loops;
  while (!next.empty()) {
    Loop loop{next.begin()->first};
    for (auto step = next.find(loop[0]); step != next.end(); step = next.find(loop.back())) {
      loop.push_back(step->second);
      next.erase(step);
    }
    loops.push_back(std::move(loop));
  }
  return loops;
}

// Even steps along the loop, smoothed: the cut follows the fine mesh and is a little rough.
Border Even(const Surface& mesh, const Loop& loop, float spacing) {
  std::vector<float> length{0};
  for (size_t i = 1; i < loop.size(); ++i) {
    length.push_back(length.back() +
                     glm::distance(mesh.vertices[loop[i - 1]].position, mesh.vertices[loop[i]].position));
  }
  Border edge;
  edge.closed = loop.front() == loop.back();
  int count = std::max(6, int(std::lround(length.back() / spacing)));
  edge.spacing = length.back() / float(count);
  size_t at = 0;
  for (int i = 0; i < count + (edge.closed ? 0 : 1); ++i) {
    float place = edge.spacing * float(i);
    while (at + 2 < loop.size() && length[at + 1] < place) ++at;
    const SurfaceVertex &a = mesh.vertices[loop[at]], &b = mesh.vertices[loop[at + 1]];
    float t = glm::clamp((place - length[at]) / std::max(.001f, length[at + 1] - length[at]), 0.f, 1.f);
    SurfaceVertex point = t < .5f ? a : b;
    point.position = glm::mix(a.position, b.position, t);
    point.normal = glm::mix(a.normal, b.normal, t);
    point.fuller = glm::mix(a.fuller, b.fuller, t);
    edge.points.push_back(point);
  }
  int points = int(edge.points.size());
  auto neighbour = [&](int i) {
    return size_t(edge.closed ? (i + points) % points : glm::clamp(i, 0, points - 1));
  };
  for (int pass = 0; pass < 2; ++pass) {
    std::vector<SurfaceVertex> rough = edge.points;
    for (int i = 0; i < points; ++i) {
      const SurfaceVertex &before = rough[neighbour(i - 1)], &after = rough[neighbour(i + 1)];
      if (!edge.closed && (i == 0 || i == points - 1)) continue;
      SurfaceVertex& point = edge.points[size_t(i)];
      point.position = (before.position + point.position * 2.f + after.position) / 4.f;
      point.normal = glm::normalize(before.normal + point.normal * 2.f + after.normal + vec3(0, 0, 1e-6f));
    }
  }
  for (int i = 0; i < points; ++i) {
    vec3 along = edge.points[neighbour(i + 1)].position - edge.points[neighbour(i - 1)].position;
    edge.away.push_back(glm::normalize(glm::cross(along, edge.points[size_t(i)].normal) + vec3(0, 1e-6f, 0)));
  }
  return edge;
}

std::string PlaceOf(const Border& edge, float middle) {
  vec3 at = edge.Middle();
  if (std::abs(at.x) > 60 && at.y > 650) return "sleeve";
  return at.y > middle ? "top" : "hem";
}

}  // namespace

std::vector<Border> EdgesOf(const Surface& mesh, const std::string& at, float spacing) {
  float low = 1e9f, high = -1e9f;
  for (const SurfaceVertex& vertex : mesh.vertices) {
    low = std::min(low, vertex.position.y);
    high = std::max(high, vertex.position.y);
  }
  std::vector<Border> edges;
  for (const Loop& loop : LoopsOf(mesh)) {
    if (loop.size() < 12) continue;
    Border edge = Even(mesh, loop, spacing);
    if (edge.spacing * float(edge.points.size()) < 40) continue;
    if (at == "all" || PlaceOf(edge, (low + high) / 2) == at) edges.push_back(std::move(edge));
  }
  if (edges.empty()) throw std::runtime_error("the cloth has no edge at " + at);
  return edges;
}
