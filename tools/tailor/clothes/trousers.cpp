// Trousers, shorts and leggings.
#include "tools/tailor/body/body.h"
#include "tools/tailor/clothes/garment.h"
#include "tools/tailor/clothes/shell.h"

namespace {

struct Form {
  explicit Form(const Words& words)
      : top(words.Number("top", 816)),
        hem(words.Number("hem", 60)),
        ease(words.Number("ease", 3)),
        thigh(words.Number("thigh", 0)),
        knee(words.Number("knee", 0)),
        ankle(words.Number("ankle", 0)),
        balloon(words.Number("balloon", 0)),
        crease(words.Number("crease", 0)),
        gathers(words.Number("gathers", 0)),
        drop(words.Number("drop", 0)) {
    float side = thigh * .25f;
    leg = Tube({{36, 660, -4, 46 + ease + thigh * .5f},
                {39 + side, 590, -3, 52 + ease + thigh},
                {41 + side, 500, 0,
                 std::max(45 + ease + thigh * .8f, glm::mix(52.f + thigh, 31.5f + knee, .5f) + ease)},
                {43 + knee * .25f, 400, 2, 32 + knee + ease},
                {46 + ankle * .25f, 250, -4, std::max(34.f, (45 + knee + ankle) / 2) + ease},
                {47 + ankle * .3f, 120, -8, 17 + ankle + ease},
                {47 + ankle * .3f, 20, -8, 17 + ankle * 1.06f + ease}},
               4);
  }
  float top, hem, ease;
  float thigh, knee, ankle;  // extra width there
  float balloon;             // fullness above a tight ankle
  float crease, gathers;     // pressed creases; gathers below the waistband
  float drop;                // how deep the crotch hangs
  bool isDenim = false;      // worn pale where legs bend and rub
  Tube leg{{{0, 1, 0, 1}, {0, 0, 0, 1}}, 1};
};

float Solid(const Form& form, vec3 p, float full, bool folded) {
  vec3 q = Mirrored(p);
  Section section = SectionAt(p.y, full);
  float room = form.ease + form.thigh * .5f * Ramp(800, 640, p.y);
  if (folded && form.gathers > 0) {
    float around = std::atan2(p.x / 1.4f, p.z);
    room += form.gathers * Ramp(620, 780, p.y) * std::cos(around * 17 + std::sin(around * 3));
  }
  float seat = 600 - form.drop;
  float hips = Meet(Ellipse({p.x, p.z - section.middle}, section.halfWidth + room, section.halfDepth + room),
                    seat - p.y, 20);
  float leg = form.leg(q) - full * 10 * Ramp(300, 520, p.y);
  if (form.balloon > 0) {
    float fullness = form.balloon * Ramp(720, 380, p.y) * Ramp(form.hem, form.hem + 90, p.y);
    leg -= fullness * (folded ? 1 + .12f * std::cos(std::atan2(q.x - 44, q.z) * 8) : 1);
  }
  float apart = 2.5f - q.x - 30 * Ramp(seat - 40, seat, p.y);
  if (p.y > 150) leg = Join(leg, Join(Torso(p, full), Legs(p, full), 22) - form.ease, 5);  // never inside her
  float solid = Join(hips, Meet(leg, apart, 7), 12);
  if (folded && form.crease > 0) {
    solid -=
        form.crease * Bump(q.x, 43 + form.ankle * .25f, 11) * Ramp(690, 560, p.y) * (p.z > 0 ? 1.f : .5f);
  }
  return solid;
}

float Streak(const Form& form, vec3 p) {
  vec3 q = Mirrored(p);
  float streak = 0;
  if (form.crease > 0 && p.z > 0) {
    float beside = q.x - 43 - form.ankle * .25f;
    streak += (.55f * Bump(beside, -3, 5) - .4f * Bump(beside, 7, 8)) * Ramp(700, 600, p.y);
  }
  if (form.balloon > 0) streak += .5f * std::cos(std::atan2(q.x - 44, q.z) * 8) * Ramp(700, 450, p.y);
  if (form.gathers > 0) {
    float around = std::atan2(p.x / 1.4f, p.z);
    streak += .7f * std::cos(around * 17 + std::sin(around * 3)) * Ramp(600, 770, p.y);
  }
  if (form.crease == 0 && form.balloon == 0) {  // where legs and hips bend
    float fan = std::sin(.21f * (p.y - 610) - .09f * q.x);
    streak += .42f * Bump(p.y, 628, 34) * fan * Ramp(70, 30, q.x) * Ramp(0, 20, p.z);
    float inside = std::cos(std::atan2(q.x - 42, p.z) + 1.9f);  // creases fan out from behind the knee
    streak += .5f * Bump(p.y, 398, 26) * std::sin((p.y - 398) * .3f * (1.4f - .6f * inside)) *
              Ramp(-.7f, .8f, inside);
  }
  if (form.isDenim) {
    const float front = Ramp(0, 30, p.z), thigh = Bump(p.y, 545, 120), knee = Bump(p.y, 395, 60);
    streak += front * Bump(q.x, 42, 26) * std::max(thigh, .8f * knee) * 1.1f -
              .5f * Ramp(26, 8, q.x) * Ramp(640, 560, p.y) -
              .45f * Bump(std::abs(p.z + 4), 0, 14) * Ramp(60, 80, q.x);
  }
  return glm::clamp(streak, -1.f, 1.f);
}

}  // namespace

void AddTrousers(Garment& garment, const Words& words) {
  Form form(words);
  form.isDenim = garment.NewPanel(words, "main").material.texture == "denim";
  float reach =
      112 + std::max(form.thigh * 1.3f, std::max(form.ankle * 1.4f, form.balloon)) + form.ease + form.gathers;
  Shell shell;
  shell.solid = [form](vec3 p, float full, bool folded) { return Solid(form, p, full, folded); };
  shell.keep = [form](vec3 p) { return std::min(p.y - form.hem, form.top - p.y); };
  shell.streak = [form](vec3 p) { return Streak(form, p); };
  shell.low = {-reach, form.hem - 14, -reach + 20};
  shell.high = {reach, form.top + 12, reach - 10};
  shell.hang = Hang::Trousers;
  Surface fine = MakeShell(shell), thinned = fine;
  Thin(thinned, form.gathers + form.balloon > 0 ? 3600 : 2400, .8f, [](const SurfaceVertex& vertex) {
    vec3 p = vertex.position;  // rings at the knees
    return glm::normalize(vec3(p.x, 0, p.z + .01f)) * 1.2f * std::sin(p.y * .3f) *
           Ramp(90, 40, std::abs(p.y - 400));
  });
  garment.AddCloth(words, thinned, Lay::Trousers);
  garment.surface = std::move(fine);
}
