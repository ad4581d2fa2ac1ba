#include "tools/tailor/jewels/jeweller.h"

#include <cmath>

#include "tools/tailor/body/body.h"
#include "tools/tailor/head/head.h"
#include "tools/tailor/jewels/shapes.h"
#include "tools/tailor/table/colour.h"

// Close to her head, so that all hair goes over it.
static vec3 OnTemple(float side, float z) {
  vec3 p(110, 1146, z);
  while (p.x > 0 && Skull(p) > 2.4f) p.x -= .5f;
  return {p.x * side, p.y, z};
}

void Jeweller::Glasses() {
  float size = words_.Number("size", 27), tall = words_.Number("tall", .86f), cat = words_.Number("cat", 0);
  const std::string form = words_.Text("charm", "");
  for (float side : {-1.f, 1.f}) {
    vec3 at(side * 40, 1134, 74);
    auto place = [&](float angle, float grow) {
      const float reach = form.empty() ? 1 : Outline(form, angle) * 1.12f;
      float x = std::cos(angle) * side * reach, y = std::sin(angle) * reach;
      float out = std::max(0.f, x * side) * std::max(0.f, y);
      return at +
             vec3(x * size + side * out * cat, y * size * tall + out * cat, -std::max(0.f, x * side) * 9) *
                 grow;
    };
    std::vector<vec3> rim;
    for (int i = 0; i < 30; ++i) rim.push_back(place(float(i) / 30 * fullTurn, 1));
    Add(Wire(rim, 2.7f, true), Head, Main(), .8f);
    Surface lens = Sheet(5, 30, true, [&](int row, int column) {
      SurfaceVertex vertex;
      vertex.position =
          place(float(column) / 30 * fullTurn * -side, 1 - float(row) / 4) + vec3(0, 0, row * 1.3f - 1);
      vertex.streak = .5f * std::sin(float(column) / 30 * fullTurn * 2 + 1);
      return vertex;
    });
    Add(lens, Head, Stone(), 1);
    panels.back().material.name = "glass";
    Add(Wire({place(.35f, 1), OnTemple(side, 40), OnTemple(side, 20), OnTemple(side, -6)}, 2.2f, false), Head,
        Main(), .8f);
  }
  Add(Wire({vec3(-14, 1139, 75), vec3(0, 1143, 80), vec3(14, 1139, 75)}, 2.5f, false), Head, Main(), .8f);
}
