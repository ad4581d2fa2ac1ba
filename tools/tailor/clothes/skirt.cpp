// Skirts: sheets of rows and columns around the body, so that folds and pleats stay crisp.
#include <stdexcept>

#include "tools/tailor/body/body.h"
#include "tools/tailor/clothes/garment.h"

namespace {

struct Form {
  explicit Form(const Words& words)
      : shape(words.Text("shape", "flare")),
        top(words.Number("top", 806)),
        hem(words.Number("hem", 480)),
        below(words.Number("below", top)),
        ease(words.Number("ease", 3)),
        flare(words.Number("flare", 60)),
        bell(words.Number("bell", 1)),
        knee(words.Number("knee", 420)),
        folds(words.Number("folds", 0)),
        depth(words.Number("depth", folds > 0 ? 8 : 0)),
        pleats(words.Number("pleats", 0)),
        slit(words.Number("slit", 0)),
        high(words.Number("high", 0)),
        slant(words.Number("slant", 0)),
        corners(words.Number("corners", 0)),
        tiers(int(words.Number("tiers", 1))),
        overlap(words.Number("overlap", 0)),
        ruffle(words.Number("ruffle", 0)) {
    for (const char* known : {"flare", "bubble", "mermaid", "tulip", "carrot"}) {
      if (shape == known) return;
    }
    throw std::runtime_error("unknown skirt shape " + shape);
  }

  std::string shape;
  float top, hem;
  float below;  // the part above it is left out: another skirt hides it
  float ease;
  float flare, bell;           // extra width at the hem, the curve towards it
  float knee;                  // where a mermaid skirt opens
  float folds, depth, pleats;  // soft folds, or sharp pleats, around the body
  float slit, high, slant;     // hem: opened at her left leg, raised in front, slanted
  float corners;               // 0 is round, 1 a box
  int tiers;
  float overlap, ruffle;  // of tiers: how far each covers the next, and stands out at its hem
};

struct Outline {
  float width, depth, middle;
};

// The line of the skirt without folds, `down` from 0 at the waist to 1 at the hem.
Outline At(const Form& form, float y, float full) {
  float down = glm::clamp((form.top - y) / (form.top - form.hem), 0.f, 1.1f);
  Section waist = SectionAt(form.top, full), here = SectionAt(std::min(y, form.top), full);
  Section hem = SectionAt(std::max(form.hem, 60.f), full);
  float grow = std::pow(down, form.bell), width = 0, depth = 0;
  if (form.shape == "bubble") grow = 1.12f * std::sin(std::pow(down, .8f) * 2.62f);
  if (form.shape == "tulip") grow = 1.25f * std::sin(std::pow(down, .75f) * 2.2f);
  float ease = form.ease + (form.shape == "flare" ? 0 : 7 * Ramp(560, 440, y));  // knees need room
  if (form.shape == "carrot") grow = Ramp(0, .24f, std::sqrt(down) * .5f) * (1 - .94f * std::pow(down, 1.3f));
  if (form.shape == "mermaid") grow = std::pow(Ramp(form.knee + 40, form.hem - 30, y), .9f);
  Section from = form.shape == "mermaid" ? here : waist;
  width = glm::mix(from.halfWidth, std::max(hem.halfWidth, waist.halfWidth) + form.flare, grow) + ease;
  depth =
      glm::mix(from.halfDepth, std::max(hem.halfDepth, waist.halfDepth) + form.flare * 1.02f, grow) + ease;
  float soft = 14 * std::min(1.f, down * 5) + .1f;
  width = -Join(-width, -here.halfWidth - ease, soft);
  depth = -Join(-depth, -here.halfDepth - ease, soft);
  return {width, depth, glm::mix(here.middle, 0.f, std::min(1.f, down * (form.flare > 20 ? 1.f : 0.f)))};
}

struct Fold {
  float out;     // -1 to 1
  float streak;  // painted along with it
};

Fold FoldAt(const Form& form, float around, float down, int tier) {
  if (form.pleats > 0) {  // each pleat rises slowly and falls back sharply
    float place = around / 6.28318f * form.pleats, inside = place - std::floor(place);
    float out = inside < .78f ? inside / .78f : (1 - inside) / .22f;
    return {out * 2 - 1, inside < .78f ? .45f * out : -1};
  }
  float count = form.folds * (1 + .35f * float(tier));
  float wave = std::cos(around * std::round(count) + .5f * std::sin(around * 2 + 1 + float(tier)) +
                        .5f * std::sin(around * 3 + down * 1.2f));
  return {wave * (.82f + .18f * std::sin(around * 5 + float(tier))), wave};
}

struct Tier {
  float top, bottom;  // heights
  int number;
  bool last;
};

SurfaceVertex Point(const Form& form, const Tier& tier, float around, float down) {
  float front = std::cos(around) * .5f + .5f;
  float bottom = tier.bottom;
  if (tier.last) bottom += form.high * front * front + form.slant * std::sin(around);
  float y = glm::mix(tier.top, bottom, down);
  float strength = form.pleats > 0 ? Ramp(26, 90, form.top - y)
                                   : std::pow(tier.number == 0 ? down : .35f + .65f * down, .75f);
  Fold fold = form.folds + form.pleats > 0 ? FoldAt(form, around, down, tier.number) : Fold{0, 0};
  float out = fold.out * form.depth * strength * (form.shape == "bubble" ? .6f + .8f * (1 - down) : 1);
  if (form.pleats > 0) out += form.depth * strength * .7f;  // never into the waist
  if (form.tiers > 1)
    out += form.ruffle * std::pow(down, 1.3f) - (tier.number > 0 ? 5 * (1 - Ramp(0, .2f, down)) : 0);
  float square = 1;
  if (form.corners > 0) {
    float round = std::pow(std::pow(std::abs(std::sin(around)), 9.f) + std::pow(std::abs(std::cos(around)), 9.f), -1 / 9.f);
    square = glm::mix(1.f, round, form.corners * Ramp(0, .06f, (form.top - y) / (form.top - form.hem)));
  }
  auto place = [&](float full, float folded) {
    Outline line = At(form, y, full);
    vec3 p(std::sin(around) * (line.width + folded) * square, y,
           line.middle + std::cos(around) * (line.depth + folded) * square);
    const vec3 out(std::sin(around), 0, std::cos(around));
    for (int step = 0; step < 3; ++step)  // over her seat, which no outline knows
      p += out * std::max(0.f, form.ease - Join(Torso(p, full), Legs(p, full), 22));
    return p;
  };
  float room = At(form, y, 0).width - SectionAt(std::min(y, form.top), 0).halfWidth - form.ease;
  out = -Join(-out, std::max(0.f, room), 3);  // folds never go into her
  SurfaceVertex vertex;
  vertex.position = place(0, out);
  if (form.pleats == 0) vertex.position.y -= form.depth * .3f * fold.out * down * down;
  vertex.fuller = place(1, 0) - place(0, 0);
  vertex.streak = fold.streak * strength * std::min(1.f, form.depth / (form.pleats > 0 ? 4.f : 8.f));
  return vertex;
}

// How far the cloth has run at each step down, in units that grow with the skirt's width: so prints keep
// their shape, and only get larger towards a wide hem.
constexpr float runStep = 1;
std::vector<float> ClothRun(const Form& form) {
  std::vector<float> run{waistHeight - form.top};
  for (float y = form.top; y > form.hem - 60; y -= runStep) {
    Outline line = At(form, y, 0);
    run.push_back(run.back() + runStep * 120 / (line.width + line.depth));
  }
  return run;
}

}  // namespace

// All tiers, with rows about `step` apart.
static Surface MakeSkirt(const Form& form, float step) {
  std::vector<float> run = ClothRun(form);
  float wide = form.shape == "mermaid" ? .25f : glm::clamp(form.flare / 60, 0.f, 1.f);
  Surface skirt;
  for (int number = 0; number < form.tiers; ++number) {
    auto height = [&](int i) {
      return glm::mix(form.top, form.hem, std::pow(float(i) / float(form.tiers), .88f));
    };  // lower tiers are longer
    bool last = number + 1 == form.tiers;
    Tier tier{height(number), height(number + 1) - (last ? 0 : form.overlap), number, last};
    float count = form.pleats > 0 ? form.pleats : std::round(form.folds * (1 + .35f * float(number)));
    int columns = form.pleats > 0 ? int(count) * 5 : std::max(72, int(count) * 8);
    int rows = std::max(6, int((tier.top - tier.bottom) / step));
    // Columns stand at a pleat's edges, so that light breaks there.
    static const float pleatColumns[] = {0, .4f, .74f, .78f, .985f};
    skirt.Add(Sheet(rows + 1, columns, true, [&](int row, int column) {
      float place = float(column) / float(columns);
      if (form.pleats > 0) place = (float(column / 5) + pleatColumns[column % 5]) / count;
      SurfaceVertex vertex = Point(form, tier, (place * 2 - 1) * 3.14159265f, float(row) / float(rows));
      float fallen = (form.top - vertex.position.y) / runStep;
      vertex.cloth = {(place - .5f) * 6.28318f * 60,
                      waistHeight - run[size_t(glm::clamp(fallen, 0.f, float(run.size() - 1)))]};
      Bind(vertex, Hang::Skirt, wide);
      return vertex;
    }));
  }
  if (form.below < form.top)
    skirt = Cut(skirt, [&](const SurfaceVertex& vertex) { return form.below - vertex.position.y; });
  if (form.slit <= 0) return skirt;
  return Cut(skirt, [&](const SurfaceVertex& vertex) {
    vec3 p = vertex.position;
    float top = form.hem + form.slit;
    return std::max(std::max(p.y - top, -p.z), std::abs(p.x - 36) - 14 * Ramp(top, form.hem, p.y));
  });
}

void AddSkirt(Garment& garment, const Words& words) {
  Form form(words);
  Surface skirt = MakeSkirt(form, form.pleats > 0 ? 36 : 18);
  if (form.pleats == 0) Thin(skirt, 2000, .5f);  // pleats have no triangle to spare
  garment.AddCloth(words, skirt, Lay::Flat);
  garment.surface = MakeSkirt(form, 5);  // fine enough to form narrow bands from
}
