// Bodices, shirts, coats and dresses that fall in one piece: cloth around the trunk and the arms.
#include "tools/tailor/body/body.h"
#include "tools/tailor/body/pose.h"
#include "tools/tailor/clothes/garment.h"
#include "tools/tailor/clothes/layout.h"
#include "tools/tailor/clothes/neckline.h"
#include "tools/tailor/clothes/shell.h"

namespace {

struct Form {
  explicit Form(const Words& words)
      : neckline(words),
        hem(words.Number("hem", 700)),
        ease(words.Number("ease", 3)),
        loose(words.Number("loose", 0)),
        flare(words.Number("flare", 0)),
        bell(words.Number("bell", 1)),
        folds(words.Number("folds", 0)),
        depth(words.Number("depth", folds > 0 ? 4 : 0)),
        slit(words.Number("slit", 0)),
        open(words.Number("open", 0)),
        closed(words.Number("closed", 1000)),
        sleeve(words.Number("sleeve", 0)),
        sleeveEase(words.Number("sleeveEase", ease)),
        cuff(words.Number("cuff", 0)),
        puff(words.Number("puff", 0)),
        billow(words.Number("billow", 0)),
        cape(words.Has("cape")),
        quilt(words.Number("quilt", 0)),
        quiltHeight(words.Number("quiltHeight", 42)),
        fluff(words.Number("fluff", 0)) {}

  Neckline neckline;
  float hem, ease, loose;           // lower edge; room over the skin, and more of it from the bust down
  float flare, bell, folds, depth;  // extra width at the hem, the curve towards it, soft folds
  float slit, open, closed;         // openings at the side and down the front, there from below a height
  float sleeve, sleeveEase, cuff;   // length along the arm, room, extra width at its end
  float puff, billow;               // a cushion at the shoulder; fullness towards the wrist
  bool cape;                        // over the arms, without sleeves
  float quilt, quiltHeight, fluff;  // padding in rolls; fur

  float Wave(vec3 p) const {
    float around = std::atan2(p.x / 1.4f, p.z);
    return std::cos(around * folds + .35f * std::sin(around * 2 + 1));
  }
};

// How far down from the waist, 0 to 1 at the hem.
float Down(const Form& form, float y) {
  return glm::clamp((waistHeight - y) / std::max(20.f, waistHeight - form.hem), 0.f, 1.3f);
}

// Over the shoulders, out over the arms, and down from the elbows.
float Cape(const Form& form, vec3 p, float full) {
  float down = std::max(0.f, 1014 - p.y), shoulder = std::sqrt(glm::clamp(down / 80, 0.f, 1.f));
  const float below = std::max(0.f, down - 70);
  float width = 32 + form.ease + 80 * shoulder + .95f * below / (1 + below / 260);
  // Room for hands that she holds before her.
  float depth = 34 + form.ease + 8 * full + 26 * shoulder + (p.z > 0 ? .62f : .16f) * std::min(down, 260.f);
  return Ellipse({p.x, p.z + 6 * Ramp(900, 1000, p.y)}, width, depth) * .7f;
}

float Trunk(const Form& form, vec3 p, float full, float fold) {
  float ease = form.ease + form.loose * Ramp(910, 740, p.y), down = Down(form, p.y);
  Section here = SectionAt(p.y, full);
  float width = here.halfWidth + ease, depth = here.halfDepth + ease, middle = here.middle;
  if (down > 0 && form.flare > 0) {  // a straight line from waist to hem, but never inside the body
    Section waist = SectionAt(waistHeight, full), hem = SectionAt(form.hem, full);
    float grow = std::pow(down, form.bell), soft = 12 * std::min(1.f, down * 4);
    width = -Join(-width, -glm::mix(waist.halfWidth + ease, hem.halfWidth + form.flare, grow), soft);
    depth = -Join(-depth, -glm::mix(waist.halfDepth + ease, hem.halfDepth + form.flare * 1.05f, grow), soft);
    middle = glm::mix(middle, 0.f, std::min(down, 1.f));
  }
  float trunk = Ellipse({p.x, p.z - middle}, width + fold, depth + fold);
  trunk = Join(trunk, Torso(p, full) - ease, 6);
  if (p.y < 720) trunk = Join(trunk, LegLine()(Mirrored(p)) - full * 10 * Ramp(300, 520, p.y) - ease, 16);
  return trunk;
}

float Sleeves(const Form& form, vec3 p, float full) {
  vec3 q = Mirrored(p);
  float along = AlongArm(p);
  if (form.sleeve <= 0) return ArmLine()(q) - full * 4.5f + 6;  // the arm shapes the cloth under it a little
  float share = along / form.sleeve;
  float room = form.sleeveEase + form.cuff * Ramp(.1f, 1, share);
  if (form.billow > 0) {
    float gathers = 1 + .1f * std::cos(AroundArm(p) * 9);
    room += form.billow * Ramp(.1f, .72f, share) * Ramp(1, .86f, share) * gathers;
  }
  float sleeves = ArmLine()(q) - full * 4.5f * Ramp(300, 230, along) - room;
  if (form.puff > 0) {  // a cushion between two tight ends
    vec3 away = q - Joint::shoulder - Joint::armDirection * (form.sleeve * .5f + 2);
    float place = along - form.sleeve * .5f - 2;
    float radius = std::sqrt(std::max(0.f, glm::dot(away, away) - place * place));
    float around = AroundArm(p),
          towardsHer = std::max(0.f, -std::cos(around));  // where there is no room for it
    float cushion = form.puff * (1 - .6f * towardsHer);
    sleeves =
        Join(sleeves,
             Ellipse({radius, place}, 25 + cushion + 1.8f * std::cos(around * 10), form.sleeve * .545f), 6);
  }
  return sleeves;
}

float Padding(const Form& form, vec3 p, bool arm) {
  float padding = 0;
  if (form.quilt > 0) {
    float place = (arm ? AlongArm(p) : p.y) / form.quiltHeight, roll = 2 * (place - std::floor(place)) - 1;
    padding += form.quilt * (std::sqrt(1.02f - roll * roll) - .35f);
  }
  if (form.fluff > 0) {
    vec3 q = p * .21f;
    padding +=
        form.fluff * (std::sin(q.x + 1.7f * std::sin(q.y)) * std::sin(q.y * 1.3f + std::sin(q.z * 1.1f)) +
                      .6f * std::sin(q.x * 2.1f + q.z) * std::sin(q.y * 2.3f));
  }
  return padding;
}

// Loose cloth draws soft folds from the bust to the sides of the waist, and from the armpit down.
float Creases(const Form& form, vec3 p) {
  if (form.loose <= 0 || form.quilt > 0 || form.fluff > 0) return 0;
  const float beside = std::abs(p.x), side = p.x > 0 ? 1.f : 0.f;
  const float waist =
      Bump(p.y, 800, 62) * Ramp(8, 40, beside) * std::sin(.19f * (p.y - .9f * beside) + 1.4f * side);
  const float armpit =
      Bump(p.y, 905, 40) * Bump(beside, 62, 22) * std::sin(.24f * (p.y * .6f + beside * 1.2f));
  const float strength = std::min(2.f, .6f + .25f * form.loose) * glm::mix(1.f, .6f, Ramp(95, 120, beside));
  return strength * (waist + .8f * armpit);
}

float Solid(const Form& form, vec3 p, float full, bool folded) {
  if (form.cape) return Cape(form, p, full) - (folded ? form.depth * form.Wave(p) * Ramp(960, 700, p.y) : 0);
  float fold = folded && form.folds > 0 ? form.depth * form.Wave(p) * std::pow(Down(form, p.y), .6f) : 0;
  float trunk = Trunk(form, p, full, fold), sleeves = Sleeves(form, p, full);
  float solid = Join(trunk, sleeves, form.sleeve > 0 ? 20 : 12);
  return folded ? solid - Padding(form, p, sleeves < trunk) - Creases(form, p) : solid;
}

float Keep(const Form& form, vec3 p) {
  vec3 q = Mirrored(p);
  float keep = p.y - form.hem;
  if (form.folds > 0 && keep < 60) keep += form.depth * .5f * form.Wave(p);  // the hem sinks with every fold
  float armhole = ArmLine()(q) - Torso(p, 0) + 3, along = AlongArm(p);
  keep = std::min(keep, form.neckline.Below(p, armhole, form.puff > 0));
  if (!form.cape && p.y > 560 && q.x > 40) {
    float trunk = armhole > 0 && along > form.sleeve ? armhole : -99;
    keep =
        std::min(keep, form.sleeve > 0 ? std::max(trunk, form.sleeve - along + (armhole > 12 ? 999.f : 0.f))
                                       : armhole - 10);
  }
  if (form.slit > 0 && p.z > -10) {
    float top = form.hem + form.slit;
    keep = std::min(keep, std::max(p.y - top, std::abs(p.x - 34) - 9 * Ramp(top, form.hem, p.y)));
  }
  if (form.open > 0 && p.z > 0 && p.y < form.closed) {
    const float curve = form.cape ? .2f : .5f;  // arms come out of a cape from the chest down
    keep =
        std::min(keep, std::abs(p.x) - (form.open + 1) * std::pow(Ramp(form.closed, form.hem, p.y), curve));
  }
  return keep;
}

// Painted creases where cloth bends: elbows and waist, and the folds of the hem.
float Streak(const Form& form, vec3 p) {
  float streak =
      form.folds > 0 ? form.Wave(p) * std::min(1.f, form.depth / 8) * Ramp(0, .5f, Down(form, p.y)) : 0;
  float along = AlongArm(p);
  if (form.quilt > 0 || form.cape) return 0;
  // Creases fan out from the inside of the elbow.
  if (form.sleeve > 170 && along > 90 && std::abs(p.x) > 110) {
    float inside = std::cos(AroundArm(p) - 2.6f);
    streak += .55f * Bump(along, 150, 30) * std::sin((along - 150) * .3f * (1.4f - .6f * inside)) *
              Ramp(-.6f, .8f, inside);
  }
  return glm::clamp(streak, -1.f, 1.f);
}

// The lower edge of a wide sleeve may lie as near to her hips as to her arm, which it follows all the same.
void BindSleeve(const Form& form, SurfaceVertex& vertex, Hang hang, float wide) {
  const vec3 place = vertex.position, mirrored = Mirrored(place);
  if (form.sleeveEase + form.cuff > 30 && AlongArm(place) > 40 &&
      Sleeves(form, place, 0) < Trunk(form, place, 0, 0)) {
    const vec3 arm = Joint::shoulder + Joint::armDirection * AlongArm(place);
    vertex.position = glm::mix(arm, mirrored, .3f) * vec3(place.x < 0 ? -1 : 1, 1, 1);
  }
  Bind(vertex, hang, wide);
  vertex.position = place;
}

}  // namespace

void AddTop(Garment& garment, const Words& words) {
  Form form(words);
  constexpr float hips = 680;
  bool skirt = form.hem < 600;
  float reach = std::max(150.f, 112 + form.flare + form.depth + form.loose + form.ease);
  if (form.sleeve > 0)
    reach = std::max(reach, 132 + form.sleeve * .62f + form.puff + form.billow + form.cuff);
  if (form.cape) reach = 360;
  float deep = (form.cape ? 220 : 100) + form.flare + form.depth + form.loose + form.ease + form.quilt;
  Shell shell;
  shell.solid = [form](vec3 p, float full, bool folded) { return Solid(form, p, full, folded); };
  shell.keep = [form](vec3 p) { return Keep(form, p); };
  shell.streak = [form](vec3 p) { return Streak(form, p); };
  shell.low = {-reach, form.hem - 16, -deep};
  shell.high = {reach, 1050, deep + 8};
  shell.hang = form.cape ? Hang::Cape : form.hem < hips ? Hang::Gown : Hang::Flesh;
  shell.wide = glm::clamp(form.flare / 60, 0.f, 1.f);
  const bool isShortCoat = garment.description.Category() == "Coat" && form.hem > 440;
  if (isShortCoat) shell.wide = std::min(shell.wide, .08f);  // it lies on trousers, and moves with them
  if (garment.panels.empty()) garment.apart = form.cape;  // one that is sewn on a coat belongs to it
  Surface fine = MakeShell(shell);
  // Keeps rings at the elbows, and columns along the folds.
  const bool hasSeam = words.Has("sleeveColour");
  auto ripple = [form, hasSeam](const SurfaceVertex& vertex) {
    if (form.cape) return vec3(0);
    vec3 p = vertex.position;
    float along = AlongArm(p), size = 0;
    if (std::abs(p.x) > 100 && p.y > 700)
      size = 2 * Ramp(55, 20, std::abs(along - 150)) * std::sin(along * .42f);
    const vec3 armpit(92, 893, -8);  // a raised arm stretches it
    if (form.sleeve > 0)
      size += 4 * Ramp(60, 25, glm::distance(Mirrored(p), armpit)) * std::sin(p.y * .45f + p.z * .3f);
    // And the cushion of a puffed sleeve round.
    if (form.puff > 0 && std::abs(p.x) > 55 && along < form.sleeve)
      size += 2 * std::sin(along * .4f) * std::sin(AroundArm(p) * 8);
    if (hasSeam) size += 2 * Ramp(10, 3, std::abs(Armhole(p))) * std::sin(p.y * .35f + p.z * .3f);
    if (form.folds > 0) size += 5 * form.Wave(p) * Ramp(0, .4f, Down(form, p.y));
    const vec3 ripple = glm::normalize(vec3(p.x, 0, p.z + .01f)) * size;
    return form.hem < hips ? ripple + MovedBy(vertex) : ripple;
  };
  size_t triangles = form.quilt > 0 || form.fluff > 0 ? 5000 : skirt ? 2400 : form.puff > 0 ? 3000 : 2200;
  float error = form.cape ? 2.4f  // what lies on arms bends anywhere
                : form.fluff > 0
                    ? 1.6f
                    : .9f + form.flare * .004f + form.billow * .015f;  // light still shows finer folds
  const auto add = [&](const Words& own, const Surface& cloth) {
    garment.AddCloth(own, cloth, Lay::Top);
    // The armholes have new vertices now, which belong to the trunk.
    garment.panels.back().mesh.ForEach(
        [&](SurfaceVertex& vertex) { BindSleeve(form, vertex, shell.hang, shell.wide); });
  };
  Surface thinned = fine;
  Thin(thinned, triangles, error, ripple);
  if (hasSeam) {  // cut last, so that both sides of the seam fit
    Words own = words;
    own.Set("colour", words.Text("sleeveColour", ""));
    add(own, Cut(thinned, [](const SurfaceVertex& vertex) { return -Armhole(vertex.position); }));
    thinned = Cut(thinned, [](const SurfaceVertex& vertex) { return Armhole(vertex.position); });
  }
  add(words, thinned);
  garment.surface = std::move(fine);
}
