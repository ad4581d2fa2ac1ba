#include "tools/tailor/jewels/jeweller.h"

#include <cmath>

#include "tools/tailor/body/body.h"
#include "tools/tailor/clothes/garment.h"
#include "tools/tailor/head/head.h"
#include "tools/tailor/jewels/shapes.h"
#include "tools/tailor/table/colour.h"

vec3 Jeweller::Way(vec3 usual) const {
  std::vector<float> at = words_.Numbers("at");
  return glm::normalize(at.size() > 2 ? vec3(at[0], at[1], at[2]) : usual);
}

void Jeweller::Flower() {
  vec3 up = Way({.74f, .2f, .6f}), middle = OnHead(up, words_.Number("lift", 15)),
       side = glm::normalize(glm::cross(up, vec3(0, 1, 0))), out = glm::cross(side, up);
  float size = words_.Number("size", 20);
  for (int ring = 0; ring < 2; ++ring)
    for (int i = 0; i < 6 - ring; ++i) {
      float angle = (float(i) + ring * .5f) / float(6 - ring) * fullTurn, far = size * (ring ? .42f : .72f);
      vec3 away = side * std::cos(angle) + out * std::sin(angle), across = glm::cross(up, away);
      Surface petal =
          Bead(vec3(0), vec3(size * (ring ? .4f : .56f), size * (ring ? .34f : .46f), size * .13f), 9);
      for (SurfaceVertex& vertex : petal.vertices) {
        vec3 p = vertex.position, n = vertex.normal;
        vertex.streak = .5f * p.x / size - (ring ? 0.f : .15f);
        p.z += .016f * p.x * p.x * (p.x > 0 ? 1.f : 0.f);
        vertex.position = middle + away * (p.x + far) + across * p.y + up * (p.z + 2 + ring * 3.5f);
        vertex.normal = glm::normalize(away * n.x + across * n.y + up * n.z);
      }
      Add(petal, Head, Main(), .25f);
    }
  Add(Bead(middle + up * 6.f, vec3(size * .2f), 9), Head, Stone(), .6f);
}

void Jeweller::Headband() {
  std::vector<vec3> line;
  for (int i = 0; i <= 30; ++i) {
    float angle = (float(i) / 15 - 1) * 1.72f;
    line.push_back(OnHead(glm::normalize(vec3(std::sin(angle), std::cos(angle),
                                              words_.Number("front", .3f) * std::max(.2f, std::cos(angle)))),
                          words_.Number("lift", 19) * (.6f + .4f * std::cos(angle * .8f))));
  }
  Add(Wire(line, words_.Number("size", 5), false), Head, Main(), .7f);
  if (int beads = int(words_.Number("beads", 0)))
    for (int i = 0; i < beads; ++i)
      Add(Bead(line[size_t(4 + i * 22 / std::max(1, beads - 1))] + vec3(0, 3, 2), vec3(5.5f), 8), Head,
          Stone(), .9f);
}

void Jeweller::Ribbon() {
  vec3 up = Way({0, .35f, -.93f}), middle = OnHead(up, words_.Number("lift", 24)),
       side = glm::normalize(glm::cross(vec3(0, 1, 0), up)), high = glm::cross(up, side);
  float size = words_.Number("size", 30);
  auto loop = [&](float turnX, float tail) {
    Surface sheet = Sheet(15, 7, false, [&](int row, int column) {
      float way = float(row) / 14, across = float(column) / 3 - 1, angle = way * fullTurn;
      SurfaceVertex vertex;
      vec3 p = tail > 0
                   ? vec3(turnX * size * (.12f + .5f * way), across * size * (.12f + .13f * way) - 0, 0)
                   : vec3(turnX * size * .62f * (1 - std::cos(angle)),
                          across * size * (.14f + .34f * std::sin(angle / 2)), size * .24f * std::sin(angle));
      if (tail > 0) p = vec3(p.x + p.y, -size * 1.5f * way, 2 * std::sin(way * 5));
      vertex.position = middle + side * p.x + high * p.y + up * (p.z + 4);
      vertex.streak = .4f * std::sin(angle) - .35f * across * across;
      return vertex;
    });
    Add(sheet, Head, Main(), .5f);
  };
  for (float x : {-1.f, 1.f}) loop(x, 0), loop(x, 1);
  Add(Bead(middle + up * 6.f, vec3(size * .17f, size * .2f, size * .17f), 9), Head,
      MixedHex(Main(), "#3A2740", .15f), .5f);
}

void Jeweller::HeadBow() {
  vec3 middle = OnHead(Way({0, .97f, .2f}), words_.Number("lift", 36));
  Surface bow = SatinBow(words_.Number("size", 60), words_.Number("tails", 0), 2);
  for (SurfaceVertex& vertex : bow.vertices) vertex.position += middle;
  Add(bow, Head, Main(), .45f);
}
