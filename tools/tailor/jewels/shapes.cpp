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

float Outline(const std::string& form, float angle) {
  const auto wave = [&](float count) { return std::abs(std::cos((angle - fullTurn / 4) * count / 2)); };
  const float up = std::sin(angle), side = std::abs(std::cos(angle));
  if (form == "heart")
    return up > 0 ? .62f + .38f * std::pow(side, .6f) * (1 - .3f * side) + .12f * side
                  : .66f + .34f * up * up;
  if (form == "star") return .46f + .54f * std::pow(wave(5), 2.2f);
  if (form == "bolt") return .3f + .7f * std::pow(wave(2), 2.f);
  if (form == "flower") return .66f + .34f * wave(5);
  if (form == "snow") return .34f + .66f * std::pow(wave(6), 3.f);
  if (form == "sun") return .7f + .3f * std::pow(wave(12), 2.f);
  if (form == "square") return .82f / std::pow(std::pow(side, 6.f) + std::pow(std::abs(up), 6.f), 1 / 6.f);
  if (form == "leaf") return .42f + .58f * std::pow(std::abs(up), 3.f);
  if (form == "drop") return up > 0 ? .6f + .4f * std::pow(up, 5.f) : .62f;
  if (form == "bow") return .3f + .7f * std::pow(side, 2.2f);
  if (form == "shell") return (up < 0 ? .74f : .9f) * (.92f + .08f * wave(14));
  if (form == "moon") return side * up > .2f && std::cos(angle) > 0 ? .55f : .9f;
  return .85f;  // round
}

Surface Charm(vec3 at, vec3 right, vec3 up, float size, const std::string& form) {
  const vec3 front = glm::cross(right, up);
  return Sheet(9, 40, true, [&](int row, int column) {
    const float down = float(row) / 8 * fullTurn / 2, angle = float(column) / 40 * fullTurn;
    const float out = Outline(form, angle) * size * std::sin(down);
    SurfaceVertex vertex;
    vertex.position = at + right * std::cos(angle) * out + up * std::sin(angle) * out +
                      front * std::cos(down) * size * .32f;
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
