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

Surface Jeweller::Gem(vec3 at, vec3 radius, vec3 right, vec3 up) const {
  const std::string form = words_.Text("charm", "");
  return form.empty() ? Bead(at, radius, 12)
                      : Charm(at, right, up, std::max(radius.x, radius.y) * 1.1f, form);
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
