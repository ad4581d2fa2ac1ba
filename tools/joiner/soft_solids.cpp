#include <algorithm>

#include "tools/joiner/solid.h"

// Moves every corner and turns its normal with it.
static void Deform(Solid& solid, const std::function<vec3(vec3)>& change) {
  constexpr float step = .05f;
  for (Corner& corner : solid.corners) {
    vec3 n = corner.normal,
         side = glm::normalize(glm::cross(n, std::abs(n.y) < .9f ? vec3(0, 1, 0) : vec3(1, 0, 0)));
    vec3 p = corner.position, up = glm::cross(n, side), moved = change(p);
    vec3 turned = glm::cross(change(p + side * step) - moved, change(p + up * step) - moved);
    if (glm::length(turned) > 1e-9f) corner.normal = glm::normalize(turned);
    corner.position = moved;
  }
}

// Where the corners of a box lie along one side.
static std::vector<float> Steps(float half, float round, int bends) {
  std::vector<float> steps;
  float flat = half - round;
  int parts = std::max(1, int(std::lround(2 * flat / cell)));
  for (int i = bends; i > 0; --i) steps.push_back(-flat - round * std::tan(float(i) * pi / 4 / float(bends)));
  for (int i = 0; i <= parts; ++i) steps.push_back(flat * (2 * float(i) / float(parts) - 1));
  for (int i = 1; i <= bends; ++i) steps.push_back(flat + round * std::tan(float(i) * pi / 4 / float(bends)));
  return steps;
}

Solid Box(const Words& words) {
  vec3 half = Three(words, "size", {40, 40, 40}) / 2.f;
  float round = std::min(words.Number("round", 1.2f), std::min({half.x, half.y, half.z}) * .98f);
  float puff = words.Number("puff", 0), narrow = words.Number("narrow", 1);
  int bends = round >= 9 ? 3 : round >= 5 ? 2 : 1;
  Solid solid;
  std::vector<float> steps[3];
  for (int i = 0; i < 3; ++i) {
    steps[i] = Steps(half[i], round, bends);
    if (puff > 0 && steps[i].size() < 6) {  // enough corners to swell
      steps[i].clear();
      for (int k = -3; k <= 3; ++k)
        steps[i].push_back(std::abs(k) == 3 ? half[i] * float(k) / 3 : (half[i] - round) * float(k) / 2);
    }
  }
  for (int face = 0; face < 6; ++face) {
    int out = face / 2, u = (out + 1) % 3, v = (out + 2) % 3;
    float sign = face % 2 ? -1 : 1;
    const auto &across = steps[u], &along = steps[v];
    AddGrid(solid, int(along.size()), int(across.size()), [&](int row, int column) {
      vec3 p;
      p[out] = sign * half[out];
      p[u] = across[size_t(column)] * sign;
      p[v] = along[size_t(row)];
      vec3 inner = glm::clamp(p, -(half - round), half - round), way = glm::normalize(p - inner);
      Corner corner{inner + way * round, way, {}};
      corner.cloth = out == 0 ? vec2(p.z, p.y) : out == 1 ? vec2(p.x, p.z) : vec2(p.x, p.y);
      return corner;
    });
  }
  if (puff > 0 || narrow != 1) {
    Deform(solid, [&](vec3 p) {
      vec3 q = p / half, free = glm::max(vec3(0), 1.f - q * q);
      vec3 swell(free.y * free.z, free.z * free.x, free.x * free.y);
      p += q * swell * puff;
      float size = glm::mix(narrow, 1.f, q.y * .5f + .5f);  // the foot against the top
      return p * vec3(size, 1, size);
    });
  }
  for (Corner& corner : solid.corners) corner.position.y += half.y;
  return solid;
}

Solid Cushion(const Words& words) {
  vec3 half = Three(words, "size", {45, 45, 16}) / 2.f;
  constexpr int parts = 6;
  auto at = [&](vec2 p, float side) {
    vec2 inwards = 1.f - vec2(.10f, .10f) * (1.f - vec2(p.y * p.y, p.x * p.x));
    float thick = std::pow((1 - std::pow(std::abs(p.x), 3.f)) * (1 - std::pow(std::abs(p.y), 3.f)), .55f);
    return vec3(p.x * inwards.x * half.x, (p.y * inwards.y + 1) * half.y, side * half.z * thick);
  };
  Solid solid;
  for (float side : {1.f, -1.f}) {
    AddGrid(solid, parts + 1, parts + 1, [&](int row, int column) {
      vec2 p =
          glm::sin((vec2(float(column) * side, float(row)) / float(parts) * 2.f - vec2(side, 1)) * (pi / 2));
      vec2 q = p * .985f;
      vec3 n =
          glm::cross(at(q + vec2(.01f, 0), side) - at(q, side), at(q + vec2(0, .01f), side) - at(q, side));
      return Corner{at(p, side), glm::normalize(n) * side, p * vec2(half)};
    });
  }
  return solid;
}
