#include "tools/tailor/clothes/garment.h"

#include <stdexcept>

#include "tools/tailor/body/pose.h"
#include "tools/tailor/clothes/layout.h"
#include "tools/tailor/jewels/jeweller.h"
#include "tools/tailor/table/colour.h"
#include "tools/tailor/table/rays.h"
#include "tools/tailor/table/shade.h"

namespace {

void Paint(float (&to)[3], const std::string& hex) {
  vec3 colour = ColourOf(hex);
  for (int i = 0; i < 3; ++i) to[i] = colour[i];
}

template <void (Jeweller::*make)()>
void AddJewel(Garment& garment, const Words& words) {
  Jeweller jeweller(words);
  (jeweller.*make)();
  std::ranges::move(jeweller.panels, std::back_inserter(garment.panels));
}

using Maker = void (*)(Garment&, const Words&);
const std::map<std::string, Maker>& Makers() {
  static const std::map<std::string, Maker> makers = {{"top", AddTop},
                                                      {"skirt", AddSkirt},
                                                      {"trousers", AddTrousers},
                                                      {"shoes", AddShoes},
                                                      {"part", AddShoePart},

                                                      {"frill", AddFrill},
                                                      {"piping", AddPiping},
                                                      {"belt", AddBelt},
                                                      {"strip", AddStrip},
                                                      {"patch", AddPatch},
                                                      {"collar", AddCollar},
                                                      {"buttons", AddButtons},
                                                      {"bow", AddBow},
                                                      {"hood", AddHood},

                                                      {"necklace", AddJewel<&Jeweller::Necklace>},
                                                      {"earrings", AddJewel<&Jeweller::Earrings>},
                                                      {"bracelet", AddJewel<&Jeweller::Bracelet>},
                                                      {"ring", AddJewel<&Jeweller::Ring>},
                                                      {"nails", AddJewel<&Jeweller::Nails>},
                                                      {"glasses", AddJewel<&Jeweller::Glasses>},
                                                      {"bag", AddJewel<&Jeweller::Bag>}};
  return makers;
}

// A band that is cut out of the fine cloth would sink into the corners of what is drawn.
void LieOn(Surface& cloth, Surface& band) {
  constexpr float reach = 8;
  const Rays rays({&cloth});
  band.ForEach([&](SurfaceVertex& vertex) {
    const vec3 from = vertex.position + vertex.normal * reach;
    const int triangle = rays.Find(from, -vertex.normal, 2 * reach).triangle;
    if (triangle < 0) return;
    std::array<const SurfaceVertex*, 3> corners;
    for (size_t i = 0; i < 3; ++i) corners[i] = &cloth.vertices[cloth.indices[size_t(triangle) * 3 + i]];
    const vec3 a = corners[0]->position, ab = corners[1]->position - a, ac = corners[2]->position - a;
    const vec3 up = glm::cross(ab, ac);
    vertex.position = from - vertex.normal * (glm::dot(from - a, up) / glm::dot(vertex.normal, up));
    const vec3 away = vertex.position - a;
    const float area = glm::dot(up, up), b = glm::dot(glm::cross(away, ac), up) / area,
                c = glm::dot(glm::cross(ab, away), up) / area;
    BindBetween(vertex, corners, glm::clamp(vec3(1 - b - c, b, c), 0.f, 1.f));
  });
}

void Shade(Garment& garment) {
  std::vector<Surface*> all, shading;
  for (Panel& panel : garment.panels) {
    all.push_back(&panel.mesh);
    if (!panel.lies) shading.push_back(&panel.mesh);
  }
  BakeOpenness(all, shading);
}

}  // namespace

Panel Garment::NewPanel(const Words& words, const std::string& colour) const {
  const Words& all = description.words;
  std::string main = all.Text("main", "#D9738A");
  auto named = [&](const std::string& name) {
    if (name[0] == '#') return name;
    std::string otherwise = name == "accent"   ? "#F5C468"
                            : name == "print"  ? "#FFF3DC"
                            : name == "second" ? "#F5C468"
                                               : main;
    if (name == "dark") return MixedHex(main, "#3A2740", .3f);
    if (name == "light") return MixedHex(main, "#FFFDFA", .45f);
    return name == "main" ? main : all.Text(name, otherwise);
  };
  Panel panel;
  panel.material.name = words.Text("colour", colour);
  Paint(panel.material.colour, named(panel.material.name));
  Paint(panel.material.print, named("print"));
  Paint(panel.material.second, named("second"));
  bool large = colour == "main";  // only large pieces take over the garment's cloth
  std::string cloth = words.Text("cloth", large ? all.Text("cloth", "plain") : "plain");
  panel.material.texture = cloth == "plain" ? "" : cloth;
  panel.tile = words.Number("tile", large ? all.Number("tile", 60) : 60);
  panel.material.shine = words.Number("shine", all.Number("shine", .15f));
  panel.material.fuzz = words.Number("fuzz", all.Number("fuzz", 0));
  const float shine = panel.material.shine, fuzz = panel.material.fuzz;
  if (large && cloth == "plain" && !pair && !words.Has("sheer") && shine <= .6f && fuzz <= .45f) {
    panel.material.texture = fuzz > 0 ? "felt" : shine < .3f ? "cotton" : "silk";
    panel.tile = 104;
    // In one colour, which slow machines draw faster.
    for (auto* other : {&panel.material.print, &panel.material.second}) Paint(*other, named(panel.material.name));
  }
  if (words.Has("sheer")) panel.material.name = "sheer";  // one sees through it
  return panel;
}

float Garment::Above() const {
  return pair ? 0 : std::min(1.5f, .25f * float(std::ranges::count(panels, true, &Panel::lies)));
}

void Garment::AddCloth(const Words& words, const Surface& mesh, Lay lay) {
  Panel panel = NewPanel(words, "main");
  panel.mesh = mesh;
  Raise(panel.mesh, 0, words.Number("thick", 3));
  panel.mesh = LayOut(panel.mesh, lay);
  panels.push_back(std::move(panel));
  surface = mesh;
  drawn.Add(mesh);
}

void Garment::AddBand(const Words& words, const std::string& colour, const std::vector<Region>& regions,
                      float height, float depth) {
  Panel panel = NewPanel(words, colour);
  panel.mesh = surface;
  for (const Region& region : regions) panel.mesh = Cut(panel.mesh, region);
  if (panel.mesh.indices.empty()) throw std::runtime_error("a band lies outside of the cloth");
  if (!pair) LieOn(drawn, panel.mesh);
  Thin(panel.mesh, pair ? 110 : 300, .6f, MovedBy);
  const float above = Above();
  Raise(panel.mesh, height + above, (depth > 0 ? depth : height + 1) + above);
  panel.mesh = LayOut(panel.mesh, pair ? Lay::Flat : Lay::Around);
  panel.lies = true;
  panels.push_back(std::move(panel));
}

Garment Make(const Description& description) {
  Garment garment{.description = description};
  try {
    if (description.pieces.empty()) throw std::runtime_error("no pieces");
    for (const char* word : {"name", "layer", "turn"}) description.words.Text(word, "");
    for (const char* word : {"main", "accent", "print", "second", "trim"}) description.words.Text(word, "");
    for (const Piece& piece : description.pieces) {
      auto maker = Makers().find(piece.kind);
      if (maker == Makers().end()) throw std::runtime_error("unknown piece " + piece.kind);
      maker->second(garment, piece.words);
      piece.words.RefuseUnread();
    }
    description.words.RefuseUnread();
    Shade(garment);
    if (garment.pair) PairShoes(garment);
  } catch (const std::exception& error) {
    throw std::runtime_error(description.id + ": " + error.what());
  }
  return garment;
}
