#include "tools/tailor/head/locks.h"

#include <cmath>

#include "tools/tailor/body/body.h"

static void FaceOutwards(Surface& strand) {
  float sum = 0;
  for (const SurfaceVertex& vertex : strand.vertices)
    sum += glm::dot(vertex.normal, vertex.position - vec3(0, vertex.position.y, -30));
  if (sum > 0) return;
  for (size_t t = 0; t + 2 < strand.indices.size(); t += 3)
    std::swap(strand.indices[t + 1], strand.indices[t + 2]);
  SmoothNormals(strand);
}

void AddWisps(Surface& hair, int count, bool tied) {
  Field head = [](vec3 p) { return Skull(p); };
  for (int n = 0; n < count * 2; ++n) {
    float side = n % 2 ? 1.f : -1.f, back = float(n / 2), more = Noise(n + 5);
    std::vector<vec3> keys = tied ? std::vector<vec3>{{60 + 5 * back, 1192 - 14 * back, 34},
                                                      {73 + 2 * back, 1166, 22 - 4 * back},
                                                      {79 + back, 1136, 13 - 4 * back},
                                                      {78 - back, 1106, 14 - 3 * back},
                                                      {72 + 4 * back, 1090 + 4 * more, 17 - 4 * back},
                                                      {69 + 9 * back, 1074 + 6 * more, 22 - 4 * back}}
                                  : std::vector<vec3>{{44, 1206, 40},
                                                      {52, 1201, 47},
                                                      {63 + 2 * back, 1184, 44},
                                                      {75 + 2 * back, 1146, 33},
                                                      {75 + 2 * back, 1104, 32},
                                                      {68 + 6 * back, 1066 + 4 * more, 35},
                                                      {73 + 8 * back, 1036 + 9 * more, 34}};
    for (vec3& key : keys) {
      for (int i = 0; i < 4; ++i)
        if (float near = head(key), room = &key == &keys[0] ? -2.f
                                           : tied           ? 2 + 6.5f * Ramp(1160, 1125, key.y)
                                                            : 4.5f;
            near < room || tied || &key == &keys[0])
          key += glm::normalize(Gradient(head, key) + vec3(0, 0, 1e-5f)) * (room - near);
      key.x *= side;
    }
    const int rows = 30;
    auto at = [&](float way) {
      float x = glm::clamp(way, 0.f, 1.f) * float(keys.size() - 1);
      size_t i = std::min(size_t(x), keys.size() - 2);
      float t = x - float(i), t2 = t * t, t3 = t2 * t;
      vec3 a = keys[i], b = keys[i + 1], before = i > 0 ? keys[i - 1] : a * 2.f - b,
           after = i + 2 < keys.size() ? keys[i + 2] : b * 2.f - a;
      return (a * 2.f + (b - before) * t + (before * 2.f - a * 5.f + b * 4.f - after) * t2 +
              (a * 3.f - before - b * 3.f + after) * t3) *
             .5f;
    };
    Surface strand = Sheet(rows, 5, false, [&](int row, int column) {
      float way = float(row) / (rows - 1), across = (float(column) / 2 - 1) * side;
      vec3 p = at(way), along = glm::normalize(at(way + .02f) - at(way - .02f) + vec3(0, -1e-4f, 0));
      vec3 out = glm::normalize(vec3(p.x, 0, p.z + 40)), wide = glm::normalize(glm::cross(along, out));
      float width = (tied ? 4.2f : 7.5f) * std::pow(std::max(.01f, std::sin(std::pow(way, .8f) * pi)), .6f) *
                    (1 - .25f * back);
      SurfaceVertex vertex;
      vertex.position = p + wide * across * width - out * across * across * 1.6f;
      vertex.cloth = {across * 9 + float(n) * 37, way * 190};
      vertex.streak = .35f - .6f * across * across;
      return vertex;
    });
    FaceOutwards(strand);
    hair.Add(strand);
  }
}
