#include "tools/joiner/rays.h"

#include <algorithm>

RoomRays::RoomRays(const Interior& room) {
  for (size_t n = 0; n < room.things.size(); ++n) {
    const Solid& solid = room.things[n].solid;
    auto p = [&](size_t i) { return solid.corners[solid.triangles[i]].position; };
    for (size_t i = 0; i < solid.triangles.size(); i += 3)
      triangles_.push_back({p(i), p(i + 1) - p(i), p(i + 2) - p(i), int(n)});
  }
  nodes_.reserve(triangles_.size() * 2 + 2);
  nodes_.push_back({{}, {}, 0, int(triangles_.size())});
  Split(0);
}

void RoomRays::Split(int index) {
  Node& node = nodes_[size_t(index)];
  node.low = vec3(1e9f), node.high = vec3(-1e9f);
  auto first = triangles_.begin() + node.first, last = first + node.count;
  for (auto t = first; t != last; ++t) {
    for (vec3 p : {t->corner, t->corner + t->a, t->corner + t->b})
      node.low = glm::min(node.low, p), node.high = glm::max(node.high, p);
  }
  if (node.count <= 4) return;
  vec3 size = node.high - node.low;
  int axis = size.x > size.y ? (size.x > size.z ? 0 : 2) : size.y > size.z ? 1 : 2;
  auto middle = [axis](const Triangle& t) { return t.corner[axis] * 3 + t.a[axis] + t.b[axis]; };
  int half = node.count / 2, start = node.first, count = node.count;
  std::nth_element(first, first + half, last,
                   [&](const Triangle& a, const Triangle& b) { return middle(a) < middle(b); });
  int next = int(nodes_.size());
  node.first = next;
  node.count = 0;
  nodes_.push_back({{}, {}, start, half});
  nodes_.push_back({{}, {}, start + half, count - half});
  Split(next);
  Split(next + 1);
}

RoomRays::Hit RoomRays::Look(vec3 from, vec3 way, float reach) const {
  Hit hit{reach};
  vec3 inverse = 1.f / way;
  int stack[64], depth = 0;
  stack[depth++] = 0;
  while (depth > 0) {
    const Node& node = nodes_[size_t(stack[--depth])];
    vec3 a = (node.low - from) * inverse, b = (node.high - from) * inverse, near = glm::min(a, b),
         far = glm::max(a, b);
    float in = std::max({near.x, near.y, near.z, 0.f}), out = std::min({far.x, far.y, far.z, hit.distance});
    if (!(in <= out)) continue;
    if (node.count == 0) {
      stack[depth++] = node.first;
      stack[depth++] = node.first + 1;
      continue;
    }
    for (int i = 0; i < node.count; ++i) {
      const Triangle& t = triangles_[size_t(node.first + i)];
      vec3 side = glm::cross(way, t.b);
      float area = glm::dot(t.a, side);
      if (std::abs(area) < 1e-7f) continue;
      vec3 away = from - t.corner, up = glm::cross(away, t.a);
      float u = glm::dot(away, side) / area, v = glm::dot(way, up) / area,
            distance = glm::dot(t.b, up) / area;
      if (u >= 0 && v >= 0 && u + v <= 1 && distance > .02f && distance < hit.distance)
        hit = {distance, t.thing};
    }
  }
  return hit;
}
