#include "tools/tailor/body/body.h"
#include "tools/tailor/jewels/jeweller.h"

// As its picture shows it. The hand holds the highest point.
void Jeweller::Bag() {
  const float size = words_.Number("size", 1.22f), thick = words_.Number("thick", 13);
  const vec3 down = Joint::armDirection, out(.8f, .6f, 0), hand = Joint::wrist + down * 55.f + out * 8.f,
             face = glm::normalize(out * .5f + vec3(0, 0, .87f)),
             wide = glm::cross(-down, face);  // its front looks half to the viewer
  const Relief relief(words_);
  const auto turned = [&](vec3 way) { return wide * way.x - down * way.y + face * way.z; };
  const vec3 held(words_.Number("held", 48), -relief.Low().y - 3, 0);
  const bool isGlass = words_.Has("glass");
  for (ReliefPart& part : relief.Carve(thick, 3000)) {
    for (SurfaceVertex& vertex : part.mesh.vertices) {
      vertex.position = hand + turned((vertex.position - held) * size);
      vertex.normal = turned(vertex.normal);
    }
    const bool isClear = isGlass && part.isMain;
    AddDrawn(std::move(part), BagL, words_.Number("shine", .45f));
    if (isClear) panels.back().material.name = "glass";
  }
}
