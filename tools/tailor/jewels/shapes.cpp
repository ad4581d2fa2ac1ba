#include "tools/tailor/jewels/shapes.h"

#include <cmath>

Surface Bead(vec3 at, vec3 radius, int detail) {
  return Sheet(detail, detail + 2, true, [&](int row, int column) {
    float down = float(row) / float(detail - 1) * fullTurn / 2,
          round = -float(column) / float(detail + 2) * fullTurn;
    SurfaceVertex vertex;
    vertex.position = at + radius * vec3(std::sin(down) * std::cos(round), std::cos(down),
                                         std::sin(down) * std::sin(round));
    return vertex;
  });
}

Surface Wire(const std::vector<vec3>& line, float radius, bool closed) {
  int count = int(line.size());
  return Sheet(closed ? count + 1 : count, 8, true, [&](int row, int column) {
    auto at = [&](int i) { return line[size_t(closed ? (i + count) % count : std::clamp(i, 0, count - 1))]; };
    vec3 along = glm::normalize(at(row + 1) - at(row - 1));
    vec3 side = glm::normalize(glm::cross(along, std::abs(along.y) < .8f ? vec3(0, 1, 0) : vec3(0, 0, 1))),
         up = glm::cross(side, along);
    float angle = float(column) / 8 * fullTurn;
    SurfaceVertex vertex;
    vertex.position = at(row) + (side * std::cos(angle) + up * std::sin(angle)) * radius;
    return vertex;
  });
}

std::vector<vec3> Ring(vec3 at, vec3 a, vec3 b, int count) {
  std::vector<vec3> line;
  for (int i = 0; i < count; ++i)
    line.push_back(at + a * std::cos(float(i) / float(count) * fullTurn) +
                   b * std::sin(float(i) / float(count) * fullTurn));
  return line;
}
