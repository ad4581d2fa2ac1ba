#include "tools/tailor/head/hair.h"

#include <cmath>

#include "tools/tailor/body/body.h"
#include "tools/tailor/body/skeleton.h"
#include "tools/tailor/head/locks.h"
#include "tools/tailor/jewels/jeweller.h"
#include "tools/tailor/table/rays.h"
#include "tools/tailor/table/shade.h"

namespace {

void AddFlow(Surface& hair, const Flow& flow, const Words& words) {
  if (!words.Has("tie"))
    AddLocks(hair, flow, words, true);  // below tied hair the scalp has her hair's colour
  AddLocks(hair, flow, words, false);
}

void AddBun(Surface& hair, vec3 place, vec3 up, float size) {
  std::vector<vec4> keys;
  for (float t : {-1.f, -.88f, -.5f, 0.f, .5f, .88f, 1.f})
    keys.push_back({place + up * size * (t * .86f + .55f), size * std::sqrt(1.002f - t * t)});
  AddTail(hair, keys, 7, 2.6f, 9);
}

void AddPonytail(Surface& hair, vec3 at, vec3 knot) {
  AddTail(hair,
          {{at - knot * 8.f, 12},
           {at + knot * 8.f + vec3(0, 1, 0), 15},
           {at + knot * 25.f + vec3(0, -2, 0), 23},
           {at + knot * 36.f + vec3(3, -24, 0), 30},
           {at + knot * 38.f + vec3(8, -62, 0), 35},
           {at + knot * 32.f + vec3(14, -112, 0), 36},
           {at + vec3(20, -165, -26), 33},
           {at + vec3(18, -215, -20), 27},
           {at + vec3(22, -262, -16), 17},
           {at + vec3(34, -296, -10), 1}},
          9, .8f, 7);
}

void AddTied(Surface& hair, const Description& style) {
  const Words& words = style.words;
  const vec3 knot = glm::normalize(words.Vector("tie")), at = headMiddle + knot * (skullRadius + 16.f);
  AddFlow(hair, Flow::Tied(words, knot), words);
  for (const Piece& piece : style.pieces)
    if (piece.kind == "fall") AddFlow(hair, Flow::Falling(piece.words), piece.words);
  if (words.Has("tail")) AddPonytail(hair, at, knot);
  if (words.Has("braid")) {  // over her shoulder
    const float side = knot.x < 0 ? -1.f : 1.f;
    AddBraid(hair, at, {side * 98, 1030, 4}, {side * 74, 864, 78}, 27, 3.6f);
  }
  if (words.Has("bun")) AddBun(hair, at, knot, words.Number("bun", 40));
  if (!words.Has("buns")) return;
  for (float side : {-1.f, 1.f}) {
    const vec3 up = glm::normalize(vec3(side * .78f, .68f, -.1f));
    AddBun(hair, headMiddle + up * (skullRadius + 8.f), up, words.Number("buns", 30));
  }
}

void AddFalling(Surface& hair, const Words& words) {
  const Flow flow = Flow::Falling(words);
  AddFlow(hair, flow, words);
  if (words.Has("ringlets")) AddRinglets(hair, flow, words);
  if (!words.Has("braids")) return;
  for (float side : {-1.f, 1.f})
    AddBraid(hair, {side * 80, 1100, -30}, {side * 92, 1001, 12}, {side * 84, 900, 70}, 25, 3.f);
}

void AddFringe(Surface& hair, const Words& words) {
  Words fringe = words;
  static const std::pair<const char*, const char*> own[] = {
      {"locks", "11"}, {"ragged", ".07"}, {"leaf", ".7"}, {"blunt", ".55"}, {"overlap", "1.6"},
      {"wave", "0"},   {"turn", "0"},     {"bend", "6"},  {"depth", "4"}};
  for (const auto& [word, value] : own) fringe.Set(word, value);
  if (words.Has("curtain")) fringe.Set("blunt", "0");
  AddLocks(hair, Flow::Fringe(words), fringe, false);
}

// What lies between her head and the outer hair is seen from nowhere.
void DropEnclosed(Surface& hair, Surface& head) {
  constexpr int count = 48;
  constexpr float far = 260;
  const Rays rays({&hair, &head});
  std::vector<char> isSeen(hair.indices.size() / 3);
  Parallel(isSeen.size(), [&](size_t triangle) {
    vec3 corner[3], middle(0);
    for (size_t i = 0; i < 3; ++i) {
      corner[i] = hair.vertices[hair.indices[triangle * 3 + i]].position;
      middle += corner[i] / 3.f;
    }
    for (int i = 0; i < count * 4 && !isSeen[triangle]; ++i) {  // spread evenly by the golden angle
      const float high = 1 - (float(i % count) + .5f) * 2 / count, ring = std::sqrt(1 - high * high),
                  angle = float(i % count) * 2.39996f;
      const vec3 from = i < count ? middle : glm::mix(middle, corner[i / count - 1], .9f);
      isSeen[triangle] = rays.Look(from, {ring * std::cos(angle), high, ring * std::sin(angle)}, far) == far;
    }
  });
  std::vector<char> isAtEdge(hair.vertices.size());  // what touches it stays too, or edges would be ragged
  for (size_t i = 0; i < hair.indices.size(); ++i) isAtEdge[hair.indices[i]] |= isSeen[i / 3];
  size_t kept = 0;
  for (size_t i = 0; i < hair.indices.size(); i += 3) {
    const uint32_t corner[] = {hair.indices[i], hair.indices[i + 1], hair.indices[i + 2]};
    if (isAtEdge[corner[0]] || isAtEdge[corner[1]] || isAtEdge[corner[2]])
      for (const uint32_t one : corner) hair.indices[kept++] = one;
  }
  hair.indices.resize(kept);
  hair.DropUnusedVertices();
}

}  // namespace

bool HidesEars(const Description& style) {
  return style.words.Has("crop") || (!style.words.Has("tie") && !style.words.Has("gather"));
}

// A flower of a wreath is small: six petals and its middle, each a bead of 9 rows and 11 columns, thinned.
static void MakeSmall(std::vector<Panel>& flower) {
  flower.erase(flower.begin() + 6, flower.end() - 1);
  constexpr uint32_t columns = 11, rows[] = {0, 3, 5, 8}, kept[] = {0, 2, 4, 7, 9};
  for (Panel& petal : flower) {
    std::vector<uint32_t>& corners = petal.mesh.indices;
    corners.clear();
    for (size_t row = 0; row + 1 < std::size(rows); ++row)
      for (size_t i = 0; i < std::size(kept); ++i) {
        const uint32_t a = rows[row] * columns + kept[i],
                       b = rows[row] * columns + kept[(i + 1) % std::size(kept)],
                       down = (rows[row + 1] - rows[row]) * columns;
        if (row > 0) corners.insert(corners.end(), {a, a + down, b});
        if (row + 2 < std::size(rows)) corners.insert(corners.end(), {b, a + down, b + down});
      }
    petal.mesh.DropUnusedVertices();
  }
}

Model MakeHair(const Description& style) {
  const Words& words = style.words;
  const bool isCloud = words.Has("cloud"), isTied = words.Has("tie");
  Panel panel;
  Surface& hair = panel.mesh;
  if (isCloud) {
    hair = Cloud(words);
  } else if (isTied) {
    AddTied(hair, style);
  } else {
    AddFalling(hair, words);
  }
  if (words.Has("wisps")) AddWisps(hair, int(words.Number("wisps", 1)), isTied);
  if (words.Has("fringe")) AddFringe(hair, words);
  hair.ForEach([](SurfaceVertex& vertex) { Bind(vertex, Hang::Locks); });

  Surface shoulders = Polygonise([](vec3 p) { return Torso(p, 0); }, {-100, 880, -80}, {100, 1100, 90}, 10);
  Surface head = Polygonise(Skull, {-100, 1040, -110}, {100, 1260, 80}, 8);
  BakeOpenness({&hair}, {&hair, &shoulders, &head}, 30);
  hair.ForEach([](SurfaceVertex& vertex) { vertex.open = glm::mix(vertex.open, 1.f, .35f); });
  if (!isCloud) DropEnclosed(hair, head);  // what its curls stand on shows through narrow gaps
  const bool isWreath = std::ranges::count(style.pieces, "flower", &Piece::kind) > 1;
  Thin(hair, isWreath ? 3900 : words.Has("bow") ? 4600 : 5950, 5);
  Enlarge(hair);

  panel.tile = hairTile;
  panel.material.name = "hair";
  panel.material.texture = isCloud ? "curl" : "strands";
  panel.material.surface = ModelSurface::Hair;
  panel.material.shine = isCloud ? .12f : .45f;
  std::vector<Panel> panels{std::move(panel)};
  if (words.Has("bow")) {  // an ornament that can be hidden
    const Description bow =
        ParseDescription("bow headbow main=#D9607C lift=24 size=" + words.Text("bow", "60"));
    Jeweller jeweller(bow.words);
    jeweller.HeadBow();
    for (Panel& piece : jeweller.panels) {
      Thin(piece.mesh, 1200, 2);
      piece.material.name = "HairStyle_acc";
      panels.push_back(std::move(piece));
    }
  }
  for (const Piece& piece : style.pieces) {
    if (piece.kind != "flower") continue;
    Jeweller jeweller(piece.words);
    jeweller.Flower();
    if (isWreath) MakeSmall(jeweller.panels);
    for (Panel& part : jeweller.panels) Thin(part.mesh, 120, 1);
    std::ranges::move(jeweller.panels, std::back_inserter(panels));
  }
  Model model = ToModel(panels);
  Loosen(model, [](vec3 p) { return Ramp(1130, 900, p.y) * .55f; });
  return model;
}
