#include <algorithm>

#include "tools/joiner/solid.h"

Solid Turn(const Words& words) {
  std::vector<LinePoint> line =
      RoundedLine(LineOf(words, "20,0 20,40 0,40", false), 2, words.Number("round", 1), false);
  vec3 squash = Three(words, "squash", {1, 1, 1});
  float widest = 0, length = 0;
  for (const LinePoint& point : line) widest = std::max(widest, point.position.x);
  int sides = int(words.Number("sides", glm::clamp(8 + widest * 1.1f, 9.f, 56.f)));
  std::vector<float> along;
  for (size_t i = 0; i < line.size(); ++i)
    along.push_back(length += i ? glm::distance(line[i].position, line[i - 1].position) : 0);
  Solid solid;
  AddGrid(solid, int(line.size()), sides + 1, [&](int row, int column) {
    const LinePoint& p = line[size_t(row)];
    float angle = float(column % sides) / float(sides) * 2 * pi, c = std::sin(angle), s = std::cos(angle);
    vec3 position(p.position.x * c, p.position.y, p.position.x * s),
        normal(p.way.y * c, -p.way.x, p.way.y * s);
    return Corner{position * squash,
                  glm::normalize(normal / squash),
                  {float(column) / float(sides) * 2 * pi * widest, along[size_t(row)]}};
  });
  return solid;
}

Solid Tube(const Words& words) {
  bool closed = words.Has("closed");
  float radius = words.Number("thick", 2) / 2, tip = words.Number("tip", 1);
  std::vector<LinePoint> line =
      RoundedLine(LineOf(words, "0,0,0 0,40,0", true), 3, words.Number("round", 4), closed);
  if (closed) line.push_back(line.front());
  int sides = int(words.Number("sides", radius < .8f ? 5 : radius < 2 ? 6 : radius < 5 ? 8 : 12));
  std::vector<vec3> frames;  // a side of the line that turns as little as it can
  vec3 side = std::abs(line[0].way.y) < .9f ? vec3(0, 1, 0) : vec3(0, 0, 1);
  std::vector<float> along;
  for (size_t i = 0; i < line.size(); ++i) {
    side = glm::normalize(side - line[i].way * glm::dot(side, line[i].way));
    frames.push_back(side);
    along.push_back(i ? along.back() + glm::distance(line[i].position, line[i - 1].position) : 0);
  }
  int rows = int(line.size()), cap = closed ? 0 : 1;
  Solid solid;
  AddGrid(solid, rows + 2 * cap, sides + 1, [&](int row, int column) {
    auto i = size_t(glm::clamp(row - cap, 0, rows - 1));
    float end = row < cap ? -1 : row >= rows + cap ? 1 : 0;
    float angle = float(column % sides) / float(sides) * 2 * pi, share = along[i] / along.back();
    vec3 out = frames[i] * std::cos(angle) + glm::cross(line[i].way, frames[i]) * std::sin(angle);
    float r = radius * glm::mix(1.f, tip, share) * (end != 0 ? .02f : 1.f);
    return Corner{line[i].position + out * r + line[i].way * end * radius * .45f,
                  end != 0 ? line[i].way * end : out,
                  {float(column) / float(sides) * 2 * pi * radius, along[i]}};
  });
  return solid;
}
