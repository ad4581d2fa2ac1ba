// Shoes: an upper on the last, a sole, and a heel. Only her left one is made; its twin follows at the end.
#include <algorithm>
#include <stdexcept>

#include "tools/tailor/body/pose.h"
#include "tools/tailor/clothes/garment.h"
#include "tools/tailor/clothes/last.h"

namespace {

struct Form {
  explicit Form(const Words& words)
      : last(words.Has("flat"), words.Number("pointed", .4f)),
        heel(words.Text("heel", words.Has("flat") ? "none" : "post")),
        cut(words.Text("cut", "pump")),
        top(words.Number("top", 0)),
        ease(words.Number("ease", 3.5f)),
        wide(words.Number("wide", ease + 2)),
        sole(words.Number("sole", 4)),
        rim(words.Number("rim", 2)),
        post(words.Number("post", 5)),
        vamp(words.Number("vamp", 0)) {
    bool known = cut == "pump" || cut == "boot" || cut == "sandal" || cut == "mule" || cut == "trainer";
    if (!known) throw std::runtime_error("unknown cut " + cut);
  }
  Last last;
  std::string heel;  // none, post, wedge
  std::string cut;
  float top, ease, wide;  // height and width of a boot's shaft
  float sole, rim;        // thickness below the foot, and how far it comes up around it
  float post;             // radius of the heel at the floor
  float vamp;             // how much further back the front begins
};

float Upper(const Form& form, vec3 p) {
  float foot = form.last.Foot(p) - form.ease;
  if (form.cut != "boot") return foot;
  float ankle = form.last.AnkleHeight();
  float shaft = form.last.Shaft(p) - glm::mix(form.ease, form.wide, Ramp(ankle - 10, ankle + 80, p.y));
  return Join(foot, Meet(shaft, ankle - 30 - p.y, 8), 16);
}

// Positive where the upper covers the foot.
float Keep(const Form& form, vec3 p) {
  float under = form.last.Under(p.z), above = p.y - under;
  if (form.cut == "boot") return form.top - p.y - .1f * p.z;
  float side = (p.x - 49) * (p.x - 49) * .07f, toFront = p.z - form.last.Ball() + form.vamp;
  const bool isSlipper = form.cut == "pump" && form.heel == "none" && form.vamp == 0;  // shows the instep
  float front = std::max(0.f, toFront + (isSlipper ? 10.f : 16.f) + side) * 2.5f;
  if (form.cut == "mule") return std::max(front - 6, above < 1 ? 3.f : -99.f);
  if (form.cut == "sandal") {  // three straps and the insole
    float straps = std::max(7.f - std::abs(toFront - 8), 5.f - std::abs(toFront + 26 + .3f * (p.x - 49)));
    float ankle = std::max(4.5f - std::abs(p.y - form.last.AnkleHeight() + 8 + .2f * p.z),
                           p.z < form.last.Back() + 12 ? 4.f : -9.f);
    return std::max(std::max(straps, p.z < 10 ? ankle : -9.f), 1.2f - above);
  }
  float back = form.cut == "trainer" ? 54
               : isSlipper           ? 37
                                     : 44,
        low = form.cut == "trainer" ? 42
              : isSlipper           ? 16
                                    : 22;
  float line = glm::mix(back, low, std::pow(glm::clamp((p.z - form.last.Back()) / 76, 0.f, 1.f), .75f));
  return (line + front - above) * .7f;
}

float Sole(const Form& form, vec3 p) {
  float under = form.last.Under(p.z), floor = -form.sole;
  float bottom = form.heel == "wedge" ? floor
                                      : glm::mix(std::max(floor, under - 5), floor,
                                                 Ramp(20, 46, p.z + (form.last.Ball() - 62)));
  float print = form.last.Print(p) - form.ease * .9f;
  if (form.heel == "wedge") print -= 2 - 3 * glm::clamp((p.y - floor) / 60, 0.f, 1.f);
  return Meet(print, std::max(bottom - p.y, p.y - under - form.rim), 3);
}

float Post(const Form& form, vec3 p) {
  float back = form.last.Back() + 12, top = form.last.Under(back) - 2;
  Tube post({{45, top + 4, back + 6, 15},
             {45, top - 14, back + 3, glm::mix(form.post, 15.f, .45f)},
             {45, -form.sole + 3, back + 1, form.post}},
            5);
  float solid = Meet(post(p), p.y - form.last.Under(p.z), 2);
  if (form.post > 9) solid = Meet(solid, p.z - back - 10, 4);  // block heels have a straight front
  return Meet(solid, -form.sole - p.y, 1.5f);
}

// Shoes are bound by their place on the last, since flat ones are made on turned feet.
void BindShoe(SurfaceVertex& vertex, const Last& last) {
  vec3 p = vertex.position;
  float ankle = last.AnkleHeight(), ball = last.Ball();
  float foot = Ramp(ankle + 24, ankle - 4, p.y - .3f * p.z), toes = foot * Ramp(ball - 10, ball + 4, p.z);
  vertex.bone[0] = ShinL;
  vertex.bone[1] = FootL;
  vertex.bone[2] = ToesL;
  vertex.bone[3] = 0;
  vertex.weight[1] = uint8_t(std::lround((foot - toes) * 255));
  vertex.weight[2] = uint8_t(std::lround(toes * 255));
  vertex.weight[0] = uint8_t(255 - vertex.weight[1] - vertex.weight[2]);
  vertex.weight[3] = 0;
}

Surface Solid(const Form& form, const Field& solid, float high, float cell, const Field& keep = {}) {
  Surface mesh = Polygonise(solid, {4, -form.sole - 6, -75}, {102, high, 185}, cell);
  if (keep) mesh = Cut(mesh, [&](const SurfaceVertex& vertex) { return keep(vertex.position); });
  mesh.ForEach([&](SurfaceVertex& vertex) {
    vertex.normal = glm::normalize(Gradient(solid, vertex.position, 2.8f) + vec3(0, 0, 1e-6f));
    vertex.cloth = {vertex.position.z, vertex.position.y};
    BindShoe(vertex, form.last);
  });
  return mesh;
}

void AddSolid(Garment& garment, const Words& words, const std::string& colour, Surface mesh,
              size_t triangles) {
  Panel panel = garment.NewPanel(words, colour);
  Thin(mesh, triangles, .6f);
  panel.mesh = std::move(mesh);
  garment.panels.push_back(std::move(panel));
}

}  // namespace

void AddShoes(Garment& garment, const Words& words) {
  Form form(words);
  garment.pair = true;
  garment.odd = words.Has("odd");
  garment.flat = words.Has("flat");
  garment.boot = form.cut == "boot";
  garment.heel = garment.flat ? 0 : 1;
  garment.sole = form.sole;
  float high = std::max(form.top + 26, form.last.AnkleHeight() + 36);
  Surface upper = Solid(
      form, [&](vec3 p) { return Upper(form, p); }, high, 2.2f, [&](vec3 p) { return Keep(form, p); });
  Surface thinned = upper;
  Thin(thinned, form.cut == "boot" ? 900 : 560, .8f);
  garment.AddCloth(words, thinned, Lay::Flat);
  garment.surface = std::move(upper);
  Words soleWords;  // the sole has a colour and cloth of its own
  std::string soleColour = words.Text("soleColour", "dark");
  soleWords.Set("shine", "0.2");
  soleWords.Set("cloth", words.Text("soleCloth", "plain"));
  AddSolid(garment, soleWords, soleColour,
           Solid(
               form, [&](vec3 p) { return Sole(form, p); }, 80, 2),
           form.rim > 5 ? 420 : 180);  // a high rim must fit the upper
  if (form.heel == "post") {
    soleWords.Set("shine", words.Text("shine", "0.3"));
    AddSolid(garment, soleWords, words.Text("heelColour", soleColour),
             Solid(
                 form, [&](vec3 p) { return Post(form, p); }, 80, 2),
             120);
  }
}

// What is sewn on the upper: strap (over the instep or around the ankle), cap (over the toes), back (behind
// the heel), tongue, laces.
void AddShoePart(Garment& garment, const Words& words) {
  std::string part = words.Text("part", "strap");
  Last last(garment.flat);
  float at = words.Number("at", 0), width = words.Number("width", 9);
  float ankle = last.AnkleHeight(), ball = last.Ball();
  auto region = [&](const std::function<float(vec3)>& inside, float height) {
    garment.AddBand(words, "accent", {[=](const SurfaceVertex& vertex) { return inside(vertex.position); }},
                    height);
  };
  if (part == "cap") {
    region([=](vec3 p) { return p.z - ball - 8 - at - .012f * (p.x - 49) * (p.x - 49); }, 1.2f);
  } else if (part == "back") {
    region(
        [=](vec3 p) {
          return std::min(last.Back() + 22 + at - p.z + .1f * p.y, last.Under(p.z) + width * 5 - p.y);
        },
        1.2f);
  } else if (part == "stripe") {  // along the side, slanted
    region(
        [=](vec3 p) {
          return width / 2 - std::abs(p.z - ball + 50 - at + .8f * (p.y - last.Under(p.z) - 20)) * .75f;
        },
        1);
  } else if (part == "cuff") {
    region([=](vec3 p) { return p.y - at + .1f * p.z; }, 2.5f);
  } else if (part == "laces") {
    auto lace = [&](float z, float y) {  // one across the instep, or up the shaft where y is given
      region(
          [=](vec3 p) {
            float beside = std::abs(p.x - 48), up = p.y - last.Under(p.z);
            float off = y > 0 ? p.y - y + .25f * beside : p.z - z + .25f * beside;
            float front = y > 0 ? p.z - 2 : std::min(up - 14, 64 - up);
            return std::min(std::min(2.f - std::abs(off), 12 - beside), front);
          },
          3);
    };
    for (int i = 0; i < int(words.Number("count", 4)); ++i) lace(ball - 21 - float(i) * 12.5f, 0);
    for (int i = 0; i < int(words.Number("rows", 0)); ++i) lace(0, ankle + 28 + float(i) * 13);
  } else if (part == "strap" && garment.boot) {  // on the shaft
    region([=](vec3 p) { return (width / 2 - std::abs(p.y - ankle - at + .25f * p.z)) * .9f; }, 2);
  } else if (part == "strap") {  // a ring around the foot or ankle, also where the upper is open
    Words own = words;
    Panel panel = garment.NewPanel(words, "accent");
    Field solid = [=](vec3 p) { return std::min(last.Foot(p) - 4.5f, last.Shaft(p) - 4); };
    Surface ring = Polygonise(solid, {4, 2, -60}, {100, ankle + 70, 120}, 2);
    ring = Cut(ring, [=](const SurfaceVertex& vertex) {
      vec3 p = vertex.position;
      float up = at > 0 ? std::abs(p.y - ankle - at + .25f * p.z)
                        : std::abs((p.z - ball - at) * .8f + (p.y - last.Under(p.z) - 30) * .25f);
      if (at <= 0) return std::min(width / 2 - up, p.y - last.Under(p.z) - 3);
      float tab = std::min(4.5f - std::abs(p.x - 45), ankle + at - p.y);  // holds the ring from behind
      return std::max(width / 2 - up, std::min(tab, p.z < last.Back() + 24 ? p.y - ankle + 16 : -9.f));
    });
    ring.ForEach([&](SurfaceVertex& vertex) {
      vertex.normal = glm::normalize(Gradient(solid, vertex.position, 2.8f) + vec3(0, 0, 1e-6f));
      BindShoe(vertex, last);
    });
    Thin(ring, 180, .5f);
    Raise(ring, 0, 3);
    panel.mesh = std::move(ring);
    garment.panels.push_back(std::move(panel));
  } else {
    throw std::runtime_error("unknown part " + part);
  }
}

void PairShoes(Garment& garment) {
  Palette flat = PaletteOf(FlatFeet());
  std::vector<Panel> odd;
  for (Panel& panel : garment.panels) {
    if (garment.flat) {  // back to where flat feet come from
      panel.mesh.ForEach([&](SurfaceVertex& vertex) {
        vertex.position.y += 112 - flatAnkle;
        Unbend(flat, vertex);
      });
    }
    Surface other = panel.mesh;
    other.Mirror();
    for (SurfaceVertex& vertex : other.vertices) {
      for (uint8_t& bone : vertex.bone) bone = bone >= ClavicleL ? uint8_t(bone + toRight) : bone;
    }
    const std::string& colour = panel.material.name;
    if (garment.odd && (colour == "main" || colour == "accent")) {
      odd.push_back(panel);
      odd.back().mesh = std::move(other);
      const Panel swapped = garment.NewPanel({}, colour == "main" ? "accent" : "main");
      std::ranges::copy(swapped.material.colour, odd.back().material.colour);
    } else {
      panel.mesh.Add(other);
    }
  }
  std::ranges::move(odd, std::back_inserter(garment.panels));
}
