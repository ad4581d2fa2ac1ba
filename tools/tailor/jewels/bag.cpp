#include "tools/tailor/jewels/jeweller.h"

#include <cmath>

#include "tools/tailor/body/body.h"
#include "tools/tailor/head/head.h"
#include "tools/tailor/jewels/shapes.h"
#include "tools/tailor/table/colour.h"

void Jeweller::Bag() {
  std::vector<float> size = words_.Numbers("size");
  float width = size.size() > 1 ? size[0] : 92, height = size.size() > 1 ? size[1] : 64,
        depth = words_.Has("lantern") ? width * .34f : 17, handle = words_.Number("handle", 44),
        wider = words_.Number("wider", .12f);
  vec3 down = Joint::armDirection, out(.8f, .6f, 0), hand = Joint::wrist + down * 62.f - out * 4.f;
  vec3 face = glm::normalize(out * .5f + vec3(0, 0, .87f)),
       wide = glm::cross(-down, face);  // its front looks half to the viewer
  auto to = [&](vec3 q) { return hand + wide * q.x - down * q.y + face * q.z + out * 12.f; };
  auto place = [&](Surface surface) {
    for (SurfaceVertex& vertex : surface.vertices) {
      vec3 n = vertex.normal;
      vertex.position = to(vertex.position);
      vertex.normal = wide * n.x - down * n.y + face * n.z;
    }
    return surface;
  };
  float top = -handle;
  const bool isRound = words_.Has("round");
  auto box = [=](vec3 p, float grow) {
    if (isRound) return Ball(p - vec3(0, top - height / 2, 0), vec3(width / 2, height / 2, depth) + grow);
    vec3 middle(0, top - height / 2, 0),
        half(width / 2 * (1 + wider * (top - height / 2 - p.y) / height), height / 2, depth);
    vec3 q = glm::abs(p - middle) - half - grow + 11.f;
    return glm::length(glm::max(q, vec3(0))) + std::min(0.f, std::max(q.x, std::max(q.y, q.z))) - 11;
  };
  auto solid = [&](const Field& field, size_t triangles) {
    Surface mesh = Polygonise(field, {-width, top - height - 20, -40}, {width, top + 20, 40}, 2.6f);
    Thin(mesh, triangles, .5f);
    mesh.ForEach([&](SurfaceVertex& vertex) {
      vertex.normal = glm::normalize(Gradient(field, vertex.position) + vec3(0, 0, 1e-6f));
    });
    return place(mesh);
  };
  if (words_.Has("lantern")) {  // ribbed paper, two caps and a clasp
    vec3 middle(0, top - height / 2, 0);
    auto paper = [=](vec3 p, float grow) {
      return Meet(Ball(p - middle, vec3(width / 2, height * .6f, depth) + grow),
                  std::abs(p.y - middle.y) - height / 2, 6);
    };
    Field ribbed = [&](vec3 p) {
      return paper(p, 0) +
             1.3f * std::pow(std::abs(std::cos((p.y - middle.y) / height * 2.5f * fullTurn)), 8.f);
    };
    Field caps = [&](vec3 p) {
      return Meet(glm::length(vec2(p.x, p.z * 1.3f)) - width * .25f,
                  std::abs(std::abs(p.y - middle.y) - height / 2) - 4, 3);
    };
    Field clasp = [&](vec3 p) {
      return Meet(paper(p, 3), std::max(std::abs(p.x), std::abs(p.y - middle.y)) - 10, 2);
    };
    Add(solid(ribbed, 4000), BagL, Main(), .5f);
    Add(solid([&](vec3 p) { return std::min(caps(p), clasp(p)); }, 1500), BagL, Stone(), .6f);
  } else if (words_.Has("wicker")) {  // woven, with a plaited rim, and a cloth that looks out of it
    Field woven = [&](vec3 p) {
      const float row = (top - p.y) / 9, strand = (p.x + p.z) / 15;
      const float over = std::sin(strand * fullTurn / 2 + std::floor(row) * fullTurn / 2);
      return std::max(box(p, 1.6f * over * std::sin((row - std::floor(row)) * fullTurn / 2)), p.y - top + 7);
    };
    Field rim = [&](vec3 p) { return Meet(box(p, 3.5f), std::abs(p.y - top + 8) - 4.5f, 3); };
    Field lining = [&](vec3 p) {
      const float crease = 2 * std::sin(p.x * .35f) * std::cos(p.z * .3f);
      return Ball(p - vec3(0, top - 8, 0), vec3(width * .5f, 15 + crease, depth * .85f));
    };
    Add(solid(woven, 4000), BagL, Main(), .2f);
    Add(solid(rim, 900), BagL, MixedHex(Main(), "#3A2740", .22f), .2f);
    Add(solid(lining, 700), BagL, Stone(), .1f);
  } else {
    Add(solid([&](vec3 p) { return box(p, 0); }, 900), BagL, Main(), words_.Number("shine", .5f));
    Field flap = [&](vec3 p) {
      return Meet(box(p, 2.2f), top - height * (.52f - .0016f * std::abs(p.x)) - p.y, 4);
    };
    Add(solid(flap, 700), BagL, MixedHex(Main(), "#3A2740", .22f), words_.Number("shine", .5f));
  }
  std::vector<vec3> arch;
  for (int i = 0; i <= 16; ++i)
    arch.push_back(to({std::cos(float(i) / 16 * fullTurn / 2) * width * .3f,
                       top - 6 + std::sin(float(i) / 16 * fullTurn / 2) * (handle + 8), 0}));
  Add(Wire(arch, 4, false), BagL, words_.Text("trim", "#E8AE45"), .8f);
  if (words_.Has("wicker")) return;  // no clasp
  for (float side : {-1.f, 1.f})
    Add(Bead(to({0, top - height * .53f, side * (depth + 3)}), vec3(7), 10), BagL,
        words_.Text("trim", "#E8AE45"), .9f);
}
