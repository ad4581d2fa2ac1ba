#include "tools/tailor/head/locks.h"

#include <cmath>

void AddTail(Surface& hair, const std::vector<vec4>& keys, int locks, float twist, float depth) {
  const int rows = 30;
  auto at = [&](float way) {  // through the keys, smoothly
    float x = way * float(keys.size() - 1);
    size_t i = std::min(size_t(x), keys.size() - 2);
    float t = x - float(i), t2 = t * t, t3 = t2 * t;
    vec4 a = keys[i], b = keys[i + 1], before = i > 0 ? keys[i - 1] : a * 2.f - b,
         after = i + 2 < keys.size() ? keys[i + 2] : b * 2.f - a;
    return (a * 2.f + (b - before) * t + (before * 2.f - a * 5.f + b * 4.f - after) * t2 +
            (a * 3.f - before - b * 3.f + after) * t3) *
           .5f;
  };
  for (int i = 0; i < locks; ++i) {
    Surface lock = Sheet(rows, 7, false, [&](int row, int column) {
      float way = float(row) / (rows - 1), across = float(column) / 3 - 1;
      vec4 here = at(way);
      vec3 along = glm::normalize(vec3(at(std::min(way + .02f, 1.f)) - at(std::max(way - .02f, 0.f))));
      vec3 side = glm::normalize(vec3(1, 0, 0) - along * along.x), out = glm::cross(side, along);
      float angle = (float(i) + across * .56f) / float(locks) * 2 * pi + twist * way;
      float radius = std::max(1.f, here.w) - depth * across * across * std::min(1.f, here.w / 20);
      SurfaceVertex vertex;
      vertex.position = vec3(here) + (side * std::cos(angle) + out * std::sin(angle)) * radius;
      vertex.cloth = {across * 34 + float(i) * 61, way * 200};
      vertex.streak =
          -.6f * across * across * across * across + .25f * std::sin(way * 3) * (1 - across * across);
      return vertex;
    });
    hair.Add(lock);
  }
}

void AddBraid(Surface& hair, vec3 from, vec3 bend, vec3 to, float size, float turns) {
  const auto on = [&](float way) {
    return glm::mix(glm::mix(from, bend, way), glm::mix(bend, to, way), way);
  };
  for (int strand = 0; strand < 3; ++strand) {
    const int rows = 48;
    hair.Add(Sheet(rows, 9, true, [&](int row, int column) {
      float way = float(row) / (rows - 1), phase = way * turns * 2 * pi + float(strand) * 2 * pi / 3;
      float thin = size * glm::mix(1.f, .62f, way) *
                   (way > .93f   ? std::sqrt(std::max(.02f, 1 - std::pow((way - .93f) / .07f, 2.f)))
                    : way < .04f ? std::sqrt(std::max(.02f, way / .04f))
                                 : 1);
      vec3 centre = on(way) + vec3(std::sin(phase) * thin * .62f, 0, std::sin(phase * 2) * thin * .34f);
      float angle = float(column) / 9 * 2 * pi;
      vec3 run = 2.f * glm::mix(bend - from, to - bend, way);
      vec3 along = glm::normalize(run / (turns * 2 * pi) +
                                  vec3(std::cos(phase) * thin * .62f, 0, std::cos(phase * 2) * thin * .68f));
      vec3 side = glm::normalize(glm::cross(along, vec3(0, 0, 1))), out = glm::cross(side, along);
      SurfaceVertex vertex;
      vertex.position = centre + (side * std::cos(angle) + out * std::sin(angle)) * thin * .6f;
      vertex.cloth = {float(column) * 14 + float(strand) * 40, way * 200};
      vertex.streak = .35f * std::cos(phase * 2);
      return vertex;
    }));
  }
}
