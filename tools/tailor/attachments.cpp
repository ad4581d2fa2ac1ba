#include "tools/tailor/attachments.h"

#include <cmath>

#include "tools/tailor/jewels/shapes.h"
#include "tools/tailor/table/colour.h"
#include "tools/tailor/table/panel.h"

namespace {

Panel PanelOf(Surface mesh, const std::string& name, const std::string& colour, float shine) {
  Panel panel;
  panel.mesh = std::move(mesh);
  panel.material.name = name;
  panel.material.shine = shine;
  const vec3 paint = ColourOf(colour);
  for (int i = 0; i < 3; ++i) panel.material.colour[i] = paint[i];
  return panel;
}

struct Feather {   // one half of a butterfly's wing
  float from, to;  // degrees above the horizon
  float length;
  vec3 At(float out, float across) const {  // both 0 to 1
    const float angle = glm::radians(glm::mix(from, to, across));
    const float far = length * (.35f + .65f * std::pow(std::sin(across * fullTurn / 2), .55f)) * out;
    // Bent backwards, so that arms have room before them.
    return {8 + std::cos(angle) * far, 40 + std::sin(angle) * far, -62 - .34f * far + .0006f * far * far};
  }
};
constexpr Feather upper{8, 78, 265}, lower{-62, 6, 190};

Surface Membrane(const Feather& feather) {
  constexpr int rows = 14, columns = 16;
  Surface front = Sheet(rows, columns, false, [&](int row, int column) {
    SurfaceVertex vertex;
    const float out = float(row) / (rows - 1), across = float(column) / (columns - 1);
    vertex.position = feather.At(out, across);
    vertex.streak = .6f * std::cos(across * fullTurn * 3) * out;
    return vertex;
  });
  Surface back = front;  // one sees it from both sides
  for (size_t t = 0; t + 2 < back.indices.size(); t += 3) std::swap(back.indices[t + 1], back.indices[t + 2]);
  SmoothNormals(back);
  front.Add(back);
  return front;
}

Surface Veins(const Feather& feather) {
  Surface veins;
  std::vector<vec3> edge;
  for (int i = 0; i <= 24; ++i) edge.push_back(feather.At(1, float(i) / 24));
  veins.Add(Wire(edge, 2, false));
  for (const float across : {0.f, .25f, .5f, .75f, 1.f}) {
    std::vector<vec3> vein;
    for (int i = 0; i <= 8; ++i) vein.push_back(feather.At(float(i) / 8, across));
    veins.Add(Wire(vein, 1.3f, false));
  }
  return veins;
}

}  // namespace

Model MakeWing(bool isLeft) {
  Surface membranes = Membrane(upper), veins = Veins(upper);
  membranes.Add(Membrane(lower));
  veins.Add(Veins(lower));
  if (!isLeft) {
    membranes.Mirror();
    veins.Mirror();
  }
  // Glass lets one see through.
  return ToModel({PanelOf(veins, "veins", "#FFF3F6", .6f), PanelOf(membranes, "glass", "#F9C9DA", .9f)});
}

// It lies in her left hand, as that hangs at her side; the screen looks out of the palm.
Model MakePhone() {
  constexpr float width = 54, height = 110, thick = 8;
  const vec3 along(.6f, -.8f, 0), palm(-.8f, -.6f, 0), across(0, 0, 1);
  // Flat, with round corners and soft edges; `from` and `to` lie across the phone, 0 is its back.
  const auto plate = [&](vec2 middle, vec2 size, float corner, float from, float to) {
    constexpr int steps = 5;  // of each corner
    const float soft = std::min(corner, to - from) * .35f;
    const vec2 rows[] = {{corner, from}, {soft * 2, from}, {soft, from},   {0, from + soft},
                         {0, to - soft}, {soft, to},       {soft * 2, to}, {corner, to}};  // inwards, out
    return Sheet(8, 4 * steps, true, [&](int row, int column) {
      const int quarter = column / steps;
      const float angle = (float(quarter) + float(column % steps) / (steps - 1)) * fullTurn / 4;
      const vec2 way(std::cos(angle), std::sin(angle));
      const vec2 bend =
          vec2(quarter == 0 || quarter == 3 ? 1 : -1, quarter < 2 ? 1 : -1) * (size / 2.f - corner);
      const bool isMiddle = row == 0 || row == 7;  // a line, so that the front is closed
      const vec2 place = middle + (isMiddle ? vec2(0, bend.y) : bend + way * (corner - rows[row].x));
      SurfaceVertex vertex;
      vertex.position = along * (72 + place.y) + palm * (12 + rows[row].y) + across * place.x;
      return vertex;
    });
  };
  const vec2 camera(-width / 2 + 15, height / 2 - 18);
  Surface lenses = plate(camera + vec2(0, 7), {11, 11}, 5.5f, -4, 0);
  lenses.Add(plate(camera - vec2(0, 7), {11, 11}, 5.5f, -4, 0));
  return ToModel(
      {PanelOf(plate({0, 0}, {width, height}, 10, 0, thick), "back", "#E9A2B8", .7f),
       PanelOf(plate(camera, {18, 32}, 8, -2.5f, 1), "camera", "#F8D3DD", .6f),
       PanelOf(lenses, "lenses", "#3A2A48", .9f),
       PanelOf(plate({0, 0}, {width - 6, height - 6}, 8, thick - 1, thick + .6f), "screen", "#FFF6EA", .9f)});
}

Model MakePriceTag(float size) {
  const vec3 hole(0, -size * .55f, 0), knot(0, 0, 0);
  Surface card = Sheet(2, 2, false, [&](int row, int column) {
    SurfaceVertex vertex;
    vertex.position = vec3((float(column) - .5f) * size, -size * (.45f + 1.5f * float(row)), 0);
    return vertex;
  });
  Raise(card, 1, 2);
  return ToModel({PanelOf(card, "card", "#FFF6EA", .2f),
                  PanelOf(Charm(vec3(0, -size * 1.3f, 1.4f), {1, 0, 0}, {0, 1, 0}, size * .3f, "star"),
                          "star", "#F5C468", .6f),
                  PanelOf(Wire({knot, hole}, size * .035f, false), "string", "#B9406A", .2f)});
}
