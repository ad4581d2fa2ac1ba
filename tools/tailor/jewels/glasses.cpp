#include <cmath>

#include "tools/tailor/body/body.h"
#include "tools/tailor/head/head.h"
#include "tools/tailor/jewels/jeweller.h"
#include "tools/tailor/jewels/shapes.h"

// Close to her head, so that all hair goes over it.
static vec3 OnTemple(float side, float z) {
  vec3 p(110, 1146, z);
  while (p.x > 0 && Skull(p) > 2.4f) p.x -= .5f;
  return {p.x * side, p.y, z};
}

// As their picture shows them, bent around her face. `eyes` is where that has her left eye.
void Jeweller::Glasses() {
  const Relief relief(words_);
  const vec3 eyes = words_.Vector("eyes", {71, 51, 0});
  const float size = 40 / (eyes.x - 48), lift = words_.Number("lift", 0);
  const auto place = [&](vec3 p) {
    const float beside = (p.x - 48) * size, out = beside / 88;
    vec3 on(beside, 1134 + lift + (p.y + eyes.y) * size, 79 - lift * .12f - 34 * out * out);
    while (Skull(on) < 5) on.z += .5f;
    return on + vec3(0, 0, p.z * size);
  };
  for (ReliefPart& part : relief.Carve(1.9f, 1800, {{eyes.x, eyes.y}, {96 - eyes.x, eyes.y}})) {
    for (SurfaceVertex& vertex : part.mesh.vertices) vertex.position = place(vertex.position);
    const bool isClear = part.isClear;
    AddDrawn(std::move(part), Head, .85f);
    if (isClear) panels.back().material.name = words_.Has("glass") ? "glass" : "lens";
  }
  if (lift > 0) return;  // pushed up into her hair
  for (float side : {-1.f, 1.f}) {
    const vec3 hinge = place({48 + side * (relief.High().x - 51), 6 - eyes.y, -1});
    Add(Wire({hinge, OnTemple(side, 40), OnTemple(side, 20), OnTemple(side, -6)}, 2.2f, false), Head, Main(),
        .8f);
  }
}
