#include "tools/tailor/jewels/jeweller.h"

#include <cmath>

#include "tools/tailor/body/body.h"
#include "tools/tailor/body/skeleton.h"
#include "tools/tailor/head/head.h"
#include "tools/tailor/jewels/shapes.h"
#include "tools/tailor/table/colour.h"

void Jeweller::Add(Surface surface, int bone, const std::string& colour, float shine) {
  surface.ForEach([&](SurfaceVertex& vertex) {
    if (bone >= 0)
      BindTo(vertex, bone);
    else
      Bind(vertex, Hang::Flesh);
  });
  if (bone == Head) Enlarge(surface);
  AddBound(std::move(surface), colour, shine);
}

void Jeweller::AddBound(Surface surface, const std::string& colour, float shine) {
  Panel panel;
  panel.mesh = std::move(surface);
  panel.material.shine = shine;
  vec3 paint = ColourOf(colour);
  for (int i = 0; i < 3; ++i) panel.material.colour[i] = paint[i];
  panels.push_back(std::move(panel));
}

void Jeweller::AddDrawn(ReliefPart part, int bone, float shine) {
  Add(std::move(part.mesh), bone, part.colour, shine);
  const std::string print = words_.Text("print", "");
  if (print.empty() || !part.isMain) return;
  Panel& panel = panels.back();
  panel.material.texture = print;
  panel.tile = 26;
  const vec3 dark = ColourOf(MixedHex(part.colour, "#3A2740", .5f)),
             pale = ColourOf(MixedHex(part.colour, "#FFFDF8", .4f));
  for (int i = 0; i < 3; ++i) panel.material.print[i] = dark[i], panel.material.second[i] = pale[i];
}

void Jeweller::Set(const std::vector<Spot>& spots, int bone, float size) {
  const Relief relief(words_);
  const vec2 middle = (relief.Low() + relief.High()) / 2.f;
  const vec3 held(middle.x, words_.Has("hangs") ? -relief.Low().y : -middle.y, 0);
  for (ReliefPart& part : relief.Carve(words_.Number("thick", 7), 400 + 1200 / spots.size())) {
    const Surface one = std::move(part.mesh);
    part.mesh = {};
    for (const Spot& spot : spots) {
      const vec3 right = glm::cross(spot.up, spot.face);
      const auto turned = [&](vec3 way) { return right * way.x + spot.up * way.y + spot.face * way.z; };
      Surface here = one;
      for (SurfaceVertex& vertex : here.vertices) {
        vertex.position = spot.at + turned((vertex.position - held) * size);
        vertex.normal = turned(vertex.normal);
      }
      part.mesh.Add(here);
    }
    AddDrawn(std::move(part), bone);
  }
}

Surface Jeweller::Gem(vec3 at, float radius) const {
  const std::string form = words_.Text("charm", "");
  return form.empty() ? Bead(at, vec3(radius), 12) : Charm(at, {1, 0, 0}, {0, 1, 0}, radius * 1.1f, form);
}

// As its picture shows it, laid on her from the front; a chain closes it behind her neck.
void Jeweller::Necklace() {
  const Field skin = [](vec3 p) { return Body(p, 0); };
  const Relief relief(words_);
  const float size = words_.Number("size", .92f), top = 1004;
  const auto place = [&](vec3 p) {
    vec3 on((p.x - 48) * size, top + (p.y + relief.Low().y) * size, 90);
    while (on.z > -20 && skin(on) > 1.2f) on.z -= .5f;
    return on + vec3(0, 0, p.z * size);
  };
  for (ReliefPart& part : relief.Carve(3.4f, 2600)) {
    for (SurfaceVertex& vertex : part.mesh.vertices) vertex.position = place(vertex.position);
    AddDrawn(std::move(part), -1);
  }
  const auto end = [&](bool onTheRight) {
    const vec2 top = relief.Top(onTheRight);
    return place({top.x, -top.y, 0});
  };
  std::vector<vec3> chain{end(true)};
  for (int i = 0; i <= 24; ++i) {
    const float angle = fullTurn * (.25f + float(i) / 48);
    chain.push_back(OnSurface([&](vec3 q) { return skin(q) - 1.9f; },
                              {std::sin(angle) * 40, top + 8, -10 + std::cos(angle) * 52}, 8));
  }
  chain.push_back(end(false));
  Add(Wire(chain, 1.4f, false), -1, words_.Text("trim", "#F5B53F"));
}

void Jeweller::Earrings() {
  const Relief relief(words_, true);
  const float size = words_.Number("size", .58f), middle = (relief.Low().x + relief.High().x) / 2;
  for (const ReliefPart& part : relief.Carve(5, 900)) {
    for (const float side : {-1.f, 1.f}) {
      Surface one = part.mesh;  // the left one of the drawing is on her right
      for (SurfaceVertex& vertex : one.vertices)
        vertex.position = vec3(-87, 1112, 2) + (vertex.position + vec3(-middle, relief.Low().y, 0)) * size;
      if (side > 0) one.Mirror();
      Add(std::move(one), Head, part.colour);
    }
  }
}

// Rings and bracelets are on her right, which she holds out to show them.
static const vec3 toHerRight(-1, 1, 1), rightArm = Joint::armDirection * toHerRight,
                                        rightShoulder = Joint::shoulder * toHerRight, offTheArm(-.8f, .6f, 0);

void Jeweller::Bracelet() {
  const float size = words_.Number("size", 3.2f), room = 14.5f;
  const vec3 middle = rightShoulder + rightArm * words_.Number("at", 272);
  if (words_.Has("drawn")) {
    std::vector<Spot> spots;
    const int times = int(words_.Number("times", 1));
    for (int i = 0; i < times; ++i) {
      const float angle = fullTurn * (float(i) / float(times) + words_.Number("turn", -55) / 360);
      const vec3 face = offTheArm * std::cos(angle) + vec3(0, 0, std::sin(angle));
      spots.push_back({middle + face * (room + words_.Number("lift", 3)), rightArm, face});
    }
    Set(spots, ForearmR, words_.Number("size", .5f));
    return;
  }
  if (const int beads = int(words_.Number("beads", 0)); beads > 0) {
    Add(Wire(::Ring(middle, offTheArm * room, vec3(0, 0, room)), 1.4f, true), ForearmR, Main());
    int i = 0;
    for (vec3 place : ::Ring(middle, offTheArm * (room + size * .4f), vec3(0, 0, room + size * .4f), beads))
      Add(Gem(place, size), ForearmR, i++ % 3 ? Main() : Stone());
    return;
  }
  for (int i = 0; i < int(words_.Number("count", 1)); ++i)
    Add(Wire(::Ring(middle - rightArm * (float(i) * size * 2.4f), offTheArm * room, vec3(0, 0, room)), size,
             true),
        ForearmR, i % 2 ? Stone() : Main());
}

void Jeweller::Ring() {
  const vec3 middle = Joint::wrist * toHerRight + rightArm * 58.f + vec3(0, 0, 5);  // of her middle finger
  Add(Wire(::Ring(middle, offTheArm * 6.4f, vec3(0, 0, 6.4f), 16), 1.5f, true), FingersR,
      words_.Text("trim", "#F5B53F"));
  Set({{middle + offTheArm * 7.f, rightArm, offTheArm}}, FingersR, words_.Number("size", .36f));
}

// On the last joint of each finger, a little longer than it. `form` is round, square or drop; `tip` colours their ends,
// and a charm lies on each.
void Jeweller::Nails() {
  struct Finger {
    int bone;
    vec3 end;  // along the arm from the wrist, away from the back of the hand, forward
    float size;
  };
  constexpr Finger fingers[] = {{IndexTipL, {93, 6, 18}, 3.2f},
                                {FingerTipsL, {100, 6, 6.2f}, 3.3f},
                                {LittleTipL, {95, 6, -6.4f}, 3.2f},
                                {LittleTipL, {80, 5, -19}, 2.8f},
                                {ThumbTipL, {59, 9, 29}, 3.6f}};
  const float reach = words_.Number("long", 1.6f);  // of its width
  const std::string form = words_.Text("form", "round"), tip = words_.Text("tip", ""),
                    charm = words_.Text("charm", "");
  const vec3 up = Joint::armDirection, front(.8f, .6f, 0), right = glm::cross(up, front);
  Surface nails, tips, charms;
  for (const Finger& finger : fingers) {
    const float size = finger.size;
    const vec3 at = Joint::wrist + up * (finger.end.x - 4 + size * (reach - 1)) -
                    front * (finger.end.y - size * 1.12f) + vec3(0, 0, finger.end.z);
    const auto add = [&](Surface& to, vec3 middle, float wide, float high, const std::string& shape) {
      Surface surface = Charm(middle, right, up, wide, shape);
      surface.ForEach([&](SurfaceVertex& vertex) {
        vertex.position += up * (glm::dot(vertex.position - middle, up) * (high - 1));
        BindTo(vertex, finger.bone);
      });
      to.Add(surface);
    };
    add(nails, at, size, reach, form);
    if (!tip.empty())
      add(tips, at + up * (size * reach * .62f) + front * .25f, size * .86f, reach * .45f, form);
    if (!charm.empty()) add(charms, at + front * (size * .26f), size * .62f, 1, charm);
  }
  const auto addToBothHands = [&](Surface surface, const std::string& colour) {
    if (surface.indices.empty()) return;
    Surface other = surface;
    other.Mirror();
    for (SurfaceVertex& vertex : other.vertices)
      for (uint8_t& bone : vertex.bone) bone = bone >= ClavicleL ? uint8_t(bone + toRight) : bone;
    surface.Add(other);
    AddBound(std::move(surface), colour, .8f);
  };
  addToBothHands(nails, Main());
  addToBothHands(tips, tip);
  addToBothHands(charms, Stone());
}
