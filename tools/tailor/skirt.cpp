// Skirts: sheets of rows and columns around the body, so that folds and pleats stay crisp.
#include <stdexcept>

#include "body.h"
#include "garment.h"

namespace {

struct Form {
  explicit Form(const Words& words)
      : shape(words.Text("shape", "flare")), top(words.Number("top", 806)), hem(words.Number("hem", 480)),
        ease(words.Number("ease", 3)), flare(words.Number("flare", 60)), bell(words.Number("bell", 1)),
        knee(words.Number("knee", 420)), folds(words.Number("folds", 0)), depth(words.Number("depth", folds > 0 ? 8 : 0)),
        pleats(words.Number("pleats", 0)), slit(words.Number("slit", 0)), high(words.Number("high", 0)),
        slant(words.Number("slant", 0)), wrap(words.Number("wrap", 0)), tiers(int(words.Number("tiers", 1))),
        overlap(words.Number("overlap", 0)), ruffle(words.Number("ruffle", 0)) {
    for (const char* known : {"flare", "bubble", "mermaid", "tulip"}) {
      if (shape == known) return;
    }
    throw std::runtime_error("unknown skirt shape " + shape);
  }

  std::string shape;
  float top, hem, ease;
  float flare, bell;           // extra width at the hem, the curve towards it
  float knee;                  // where a mermaid skirt opens
  float folds, depth, pleats;  // soft folds, or sharp pleats, around the body
  float slit, high, slant, wrap;  // hem: opened at her left leg, raised in front, slanted, crossed in front
  int tiers;
  float overlap, ruffle;       // of tiers: how far each covers the next, and stands out at its hem
};

struct Outline {
  float width, depth, middle;
};

// The line of the skirt without folds, `down` from 0 at the waist to 1 at the hem.
Outline At(const Form& cut, float y, float full) {
  float down = glm::clamp((cut.top - y) / (cut.top - cut.hem), 0.f, 1.1f);
  Section waist = SectionAt(cut.top, full), here = SectionAt(std::min(y, cut.top), full);
  Section hem = SectionAt(std::max(cut.hem, 60.f), full);
  float grow = std::pow(down, cut.bell), width = 0, depth = 0;
  if (cut.shape == "bubble") grow = 1.12f * std::sin(std::pow(down, .8f) * 2.62f);
  if (cut.shape == "tulip") grow = 1.25f * std::sin(std::pow(down, .75f) * 2.2f);
  if (cut.shape == "mermaid") grow = std::pow(Ramp(cut.knee + 40, cut.hem - 30, y), .9f);
  Section from = cut.shape == "mermaid" ? here : waist;
  width = glm::mix(from.halfWidth, std::max(hem.halfWidth, waist.halfWidth) + cut.flare, grow) + cut.ease;
  depth = glm::mix(from.halfDepth, std::max(hem.halfDepth, waist.halfDepth) + cut.flare * 1.02f, grow) + cut.ease;
  float soft = 14 * std::min(1.f, down * 5) + .1f;
  width = -Join(-width, -here.halfWidth - cut.ease, soft);
  depth = -Join(-depth, -here.halfDepth - cut.ease, soft);
  return {width, depth, glm::mix(here.middle, 0.f, std::min(1.f, down * (cut.flare > 20 ? 1.f : 0.f)))};
}

struct Fold {
  float out;     // -1 to 1
  float streak;  // painted along with it
};

Fold FoldAt(const Form& cut, float around, float down, int tier) {
  if (cut.pleats > 0) {  // each pleat rises slowly and falls back sharply
    float place = around / 6.28318f * cut.pleats, inside = place - std::floor(place);
    float out = inside < .78f ? inside / .78f : (1 - inside) / .22f;
    return {out * 2 - 1, inside < .78f ? .45f * out : -1};
  }
  float count = cut.folds * (1 + .35f * float(tier));
  float wave = std::cos(around * std::round(count) + .5f * std::sin(around * 2 + 1 + float(tier)) + .5f * std::sin(around * 3 + down * 1.2f));
  return {wave * (.82f + .18f * std::sin(around * 5 + float(tier))), wave};
}

struct Tier {
  float top, bottom;  // heights
  int number;
  bool last;
};

Vertex Point(const Form& cut, const Tier& tier, float around, float down) {
  float front = std::cos(around) * .5f + .5f;
  float bottom = tier.bottom;
  if (tier.last) bottom += cut.high * front * front + cut.slant * std::sin(around);
  float y = glm::mix(tier.top, bottom, down);
  float total = glm::clamp((cut.top - y) / (cut.top - cut.hem), 0.f, 1.f);
  float strength = cut.pleats > 0 ? Ramp(26, 90, cut.top - y) : std::pow(tier.number == 0 ? down : .35f + .65f * down, .75f);
  Fold fold = cut.folds + cut.pleats > 0 ? FoldAt(cut, around, down, tier.number) : Fold{0, 0};
  float out = fold.out * cut.depth * strength * (cut.shape == "bubble" ? .6f + .8f * (1 - down) : 1);
  if (cut.pleats > 0) out += cut.depth * strength * .7f;  // never into the waist
  if (cut.tiers > 1) out += cut.ruffle * std::pow(down, 1.3f) - (tier.number > 0 ? 5 * (1 - Ramp(0, .2f, down)) : 0);
  auto place = [&](float full, float folded) {
    Outline line = At(cut, y, full);
    float pinch = cut.wrap > 0 ? cut.wrap * Ramp(0, 1, total) * std::sin(around * .5f) * .2f : 0;
    return vec3(std::sin(around) * (line.width + folded + pinch), y, line.middle + std::cos(around) * (line.depth + folded + pinch));
  };
  Vertex vertex;
  vertex.position = place(0, out);
  if (cut.pleats == 0) vertex.position.y -= cut.depth * .3f * fold.out * down * down;
  vertex.fuller = place(1, 0) - place(0, 0);
  vertex.streak = fold.streak * strength * std::min(1.f, cut.depth / (cut.pleats > 0 ? 4.f : 8.f));
  return vertex;
}

// How far the cloth has run at each step down, in units that grow with the skirt's width: so prints keep their
// shape, and only get larger towards a wide hem.
constexpr float runStep = 1;
std::vector<float> ClothRun(const Form& cut) {
  std::vector<float> run{waistHeight - cut.top};
  for (float y = cut.top; y > cut.hem - 60; y -= runStep) {
    Outline line = At(cut, y, 0);
    run.push_back(run.back() + runStep * 120 / (line.width + line.depth));
  }
  return run;
}

}  // namespace

// All tiers, with rows about `step` apart.
static Mesh MakeSkirt(const Form& cut, float step) {
  std::vector<float> run = ClothRun(cut);
  float wide = glm::clamp(cut.flare / 60, 0.f, 1.f);
  Mesh skirt;
  for (int number = 0; number < cut.tiers; ++number) {
    auto height = [&](int i) { return glm::mix(cut.top, cut.hem, std::pow(float(i) / float(cut.tiers), .88f)); };  // lower tiers are longer
    bool last = number + 1 == cut.tiers;
    Tier tier{height(number), height(number + 1) - (last ? 0 : cut.overlap), number, last};
    float count = cut.pleats > 0 ? cut.pleats : std::round(cut.folds * (1 + .35f * float(number)));
    int columns = cut.pleats > 0 ? int(count) * 5 : std::max(72, int(count) * 8);
    int rows = std::max(6, int((tier.top - tier.bottom) / step));
    static const float pleatColumns[] = {0, .4f, .74f, .78f, .985f};  // at a pleat's edges, so that light breaks there
    skirt.Add(Sheet(rows + 1, columns, true, [&](int row, int column) {
      float place = float(column) / float(columns);
      if (cut.pleats > 0) place = (float(column / 5) + pleatColumns[column % 5]) / count;
      Vertex vertex = Point(cut, tier, (place * 2 - 1) * 3.14159265f, float(row) / float(rows));
      float fallen = (cut.top - vertex.position.y) / runStep;
      vertex.cloth = {(place - .5f) * 6.28318f * 60, waistHeight - run[size_t(glm::clamp(fallen, 0.f, float(run.size() - 1)))]};
      Bind(vertex, Hang::Skirt, wide);
      return vertex;
    }));
  }
  if (cut.slit <= 0) return skirt;
  return Cut(skirt, [&](const Vertex& vertex) {
    vec3 p = vertex.position;
    float top = cut.hem + cut.slit;
    return std::max(std::max(p.y - top, -p.z), std::abs(p.x - 36) - 14 * Ramp(top, cut.hem, p.y));
  });
}

void AddSkirt(Garment& garment, const Words& words) {
  Form cut(words);
  garment.AddCloth(words, MakeSkirt(cut, 18), Lay::Flat);
  garment.surface = MakeSkirt(cut, 5);  // fine enough to cut narrow bands from
}
