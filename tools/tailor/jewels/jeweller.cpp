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

Surface Jeweller::Gem(vec3 at, vec3 radius, vec3 right, vec3 up) const {
  const std::string form = words_.Text("charm", "");
  return form.empty() ? Bead(at, radius, 12)
                      : Charm(at, right, up, std::max(radius.x, radius.y) * 1.1f, form);
}

void Jeweller::Necklace() {
  float drop = words_.Number("drop", 26), size = words_.Number("size", 2.2f),
        wide = words_.Number("wide", 40);
  int beads = int(words_.Number("beads", 0));
  Field skin = [](vec3 p) { return Body(p, 0); };
  std::vector<vec3> line;
  int count = beads > 0 ? beads : 48;
  for (int i = 0; i < count; ++i) {
    float angle = float(i) / float(count) * fullTurn, front = (1 + std::cos(angle)) / 2;
    vec3 p(std::sin(angle) * wide, 1003 - drop * std::pow(front, 1.3f) - 8 * front,
           -10 + std::cos(angle) * 52);
    line.push_back(OnSurface([&](vec3 q) { return skin(q) - size * .8f; }, p, 8));
  }
  if (beads > 0) {
    Surface all;
    for (vec3 at : line) all.Add(Bead(at, vec3(size), 8));
    Add(all, -1, Main());
  } else {
    Add(Wire(line, size, true), -1, Main());
  }
  if (float pendant = words_.Number("pendant", 0); pendant > 0) {
    vec3 at = OnSurface([&](vec3 q) { return skin(q) - pendant * .45f; }, line[0] - vec3(0, pendant, -8), 6);
    Add(Gem(at, vec3(pendant * .75f, pendant, pendant * .5f)), -1, Stone());
  }
}

void Jeweller::Earrings() {
  float size = words_.Number("size", 7), hoop = words_.Number("hoop", 0), drop = words_.Number("drop", 0);
  std::vector<float> at = words_.Numbers("at");  // her left ear's hole; thick hair wants it further out
  for (float side : {-1.f, 1.f}) {
    vec3 lobe = at.size() == 3 ? vec3(side * at[0], at[1], at[2]) : vec3(side * 85, 1108, -3);
    Add(Bead(lobe, vec3(3.4f)), Head, Main());
    if (hoop > 0)
      Add(Wire(::Ring(lobe - vec3(0, hoop, 0), vec3(0, hoop, 0), vec3(side * hoop * .35f, 0, hoop * .94f)),
               2.1f, true),
          Head, Main());
    if (drop > 0)
      Add(Wire({lobe, lobe - vec3(0, drop * .5f, 0), lobe - vec3(0, drop, 0)}, 1.2f, false), Head, Main());
    if (words_.Has("slice")) {
      Slice(lobe - vec3(0, drop, 0), size);
    } else if (drop > 0 || words_.Has("charm")) {
      const float below = drop > 0 ? drop + size : size * .4f;
      Add(Gem(lobe - vec3(0, below, 0), vec3(size * .72f, size * 1.3f, size * .72f)), Head, Stone());
    }
  }
}

void Jeweller::Slice(vec3 at, float size) {
  auto disc = [&](float radius, float depth, float from, float to) {
    return Sheet(7, 16, false, [&](int row, int column) {
      float angle = -fullTurn / 2 * glm::mix(from, to, float(column) / 15), out = float(row) / 6;
      SurfaceVertex vertex;
      vertex.position = at + vec3(std::cos(angle) * radius * out, std::sin(angle) * radius * out,
                                  depth * (1 - .25f * out * out));
      return vertex;
    });
  };
  Surface rind = Bead(vec3(0), vec3(size, size, size * .26f), 16);
  for (SurfaceVertex& vertex : rind.vertices)
    vertex.position = at + vertex.position * vec3(1, vertex.position.y > 0 ? .06f : 1, 1);
  Add(rind, Head, Stone(), .4f);
  Add(disc(size * .86f, size * .3f, 0, 1), Head, "#FFF8E4", .3f);
  for (int i = 0; i < 4; ++i)
    Add(disc(size * .76f, size * .38f, (float(i) + .07f) / 4, (float(i) + .93f) / 4), Head,
        MixedHex(Stone(), "#FFFAB0", .5f));
}

// Rings and bracelets are on her right, which she holds out to show them.
static const vec3 toHerRight(-1, 1, 1), rightArm = Joint::armDirection * toHerRight,
                                        rightShoulder = Joint::shoulder * toHerRight, offTheArm(-.8f, .6f, 0);

void Jeweller::Bracelet() {
  const float size = words_.Number("size", 3.2f), room = 14.5f;
  const vec3 middle = rightShoulder + rightArm * words_.Number("at", 272);
  if (const int beads = int(words_.Number("beads", 0)); beads > 0) {
    Add(Wire(::Ring(middle, offTheArm * room, vec3(0, 0, room)), 1.4f, true), ForearmR, Main());
    int i = 0;
    for (vec3 place : ::Ring(middle, offTheArm * (room + size * .4f), vec3(0, 0, room + size * .4f), beads))
      Add(Gem(place, vec3(size)), ForearmR, i++ % 3 ? Main() : Stone());
    return;
  }
  if (const float face = words_.Number("face", 0); face > 0)
    Add(Charm(middle + offTheArm * (room + 2), vec3(0, 0, 1), rightArm, face, "round"), ForearmR, Stone());
  for (int i = 0; i < int(words_.Number("count", 1)); ++i)
    Add(Wire(::Ring(middle - rightArm * (float(i) * size * 2.4f), offTheArm * room, vec3(0, 0, room)), size,
             true),
        ForearmR, i % 2 ? Stone() : Main());
}

void Jeweller::Ring() {
  const float size = words_.Number("size", 4.4f), stone = words_.Number("drop", 5);
  const vec3 middle = Joint::wrist * toHerRight + rightArm * 58.f + vec3(0, 0, 5);  // of her middle finger
  Add(Wire(::Ring(middle, offTheArm * 6.4f, vec3(0, 0, 6.4f), 16), size * .34f, true), FingersR, Main());
  if (stone > 0)
    Add(Gem(middle + offTheArm * 7.f, vec3(stone * .8f), rightArm, vec3(0, 0, 1)), FingersR, Stone());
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
                                {FingerTipsL, {95, 6, -6.4f}, 3.2f},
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
