#include <stdexcept>

#include "body.h"
#include "figure.h"
#include "shade.h"

namespace {

// The edge of the hair around the face. Strands run alongside it.
struct Opening {
  float y, right, left;
};
constexpr Opening edge[] = {{900, -92, 104}, {1061, -88, 112}, {1111, -80, 108}, {1157, -70, 86},
                            {1180, -50, 77}, {1203, -22, 66},  {1220, 2, 56},    {1240, 17, 44},
                            {1262, 28, 31},  {1330, 29, 30}};

Opening OpeningAt(float y) {
  size_t i = 0;
  while (i < 8 && y > edge[i + 1].y) ++i;
  float t = glm::clamp((y - edge[i].y) / (edge[i + 1].y - edge[i].y), 0.f, 1.f);
  return {y, glm::mix(edge[i].right, edge[i + 1].right, t), glm::mix(edge[i].left, edge[i + 1].left, t)};
}

float Strand(vec3 p) {  // constant along a strand
  Opening opening = OpeningAt(p.y);
  float wave = 5 * std::sin(p.y * .03f) * Ramp(1120, 1000, p.y);
  bool right = p.x < 29.5f * glm::clamp(1 + p.z / 40, 0.f, 1.f);
  if (p.z >= 0) return (right ? opening.right - p.x : p.x - opening.left) - p.z * .9f + wave;
  // Behind the ears: along the head.
  float out = glm::length(vec2(p.x, p.z)), back = std::atan2(-p.z, std::abs(p.x));
  return glm::mix(out - (right ? -opening.right : opening.left), 25.f, Ramp(0, .7f, back)) + 105 * back +
         wave;
}

struct Style {
  std::string name;
  bool tight;  // combed back instead of framing the face
  float curls;
  std::vector<Tube> locks;
};

const std::vector<Style>& Styles() {
  static const std::vector<Style> styles = {
      {"Long",
       false,
       0,
       {Tube({{-74, 1200, 12, 32},
              {-93, 1130, 20, 33},
              {-109, 1060, 28, 31},
              {-107, 1006, 42, 31},
              {-120, 954, 50, 31},
              {-106, 914, 52, 17}},
             5),
        Tube({{-92, 1130, -20, 30}, {-104, 1050, -14, 28}, {-108, 985, -30, 25}, {-100, 930, -44, 14}}, 5),
        Tube({{92, 1190, -14, 30},
              {104, 1120, -44, 30},
              {110, 1050, -52, 32},
              {122, 990, -62, 31},
              {120, 945, -62, 27},
              {132, 908, -58, 12}},
             5),
        Tube({{70, 1100, -60, 44}, {76, 1020, -66, 40}, {84, 960, -66, 34}, {78, 912, -66, 16}}, 5),
        Tube({{0, 1100, -70, 46}, {0, 1020, -72, 42}, {4, 950, -70, 36}, {0, 905, -68, 16}}, 5),
        Tube({{-70, 1100, -60, 44}, {-76, 1020, -66, 40}, {-84, 960, -66, 34}, {-76, 912, -66, 16}}, 5)}},
      {"Bob",
       false,
       0,
       {Tube({{-90, 1165, 18, 28}, {-101, 1115, 22, 28}, {-103, 1070, 26, 27}, {-88, 1040, 34, 14}}, 5),
        Tube({{92, 1165, 8, 27}, {103, 1115, 8, 29}, {104, 1070, 12, 28}, {90, 1040, 22, 14}}, 5),
        Tube({{-76, 1120, -44, 46}, {-78, 1070, -40, 40}, {-66, 1042, -34, 20}}, 5),
        Tube({{76, 1120, -44, 46}, {78, 1070, -40, 40}, {66, 1042, -34, 20}}, 5),
        Tube({{0, 1120, -66, 48}, {0, 1070, -62, 44}, {0, 1040, -54, 20}}, 5)}},
      {"Bun",
       true,
       0,
       {Tube({{4, 1306, -44, 47}, {-4, 1312, -44, 47}}, 2),
        Tube({{-88, 1165, 26, 15}, {-93, 1120, 32, 11}, {-90, 1075, 34, 7}, {-95, 1045, 36, 3}}, 4),
        Tube({{86, 1160, 22, 14}, {93, 1115, 24, 9}, {90, 1080, 26, 4}}, 4)}},
      {"Ponytail",
       true,
       0,
       {Tube({{0, 1240, -96, 26},
              {10, 1256, -130, 32},
              {34, 1200, -150, 40},
              {56, 1110, -140, 40},
              {62, 1030, -124, 34},
              {50, 965, -116, 24},
              {58, 930, -112, 9}},
             5),
        Tube({{-88, 1165, 26, 15}, {-95, 1120, 32, 12}, {-94, 1070, 36, 8}, {-99, 1030, 38, 3}}, 4)}},
      {"Curls",
       false,
       7,
       {Tube({{-80, 1190, 4, 38}, {-106, 1130, 10, 42}, {-118, 1070, 14, 40}, {-104, 1024, 20, 26}}, 5),
        Tube({{84, 1190, -8, 38}, {110, 1130, -6, 42}, {120, 1070, 0, 40}, {106, 1024, 6, 26}}, 5),
        Tube({{-76, 1120, -50, 54}, {-84, 1060, -48, 50}, {-70, 1020, -44, 30}}, 5),
        Tube({{76, 1120, -50, 54}, {84, 1060, -48, 50}, {70, 1020, -44, 30}}, 5),
        Tube({{0, 1130, -74, 56}, {0, 1060, -72, 52}, {0, 1016, -64, 30}}, 5)}}};
  return styles;
}

float Solid(const Style& style, vec3 p) {
  vec3 size = style.tight ? vec3(106, 116, 102) : vec3(121, 127, 108);
  float cap = Ball(p - vec3(0, 1168, -18), size);
  Opening opening = OpeningAt(p.y);
  float face = std::min(p.x - opening.right, opening.left - p.x) * .8f + (style.tight ? 6.f : 0.f);
  cap = Meet(cap, std::min(face, p.z + 8 + (p.y < 1150 ? .3f * (1150 - p.y) : 0.f)), 13);
  cap = Meet(cap, 1085 - p.y + (style.tight ? .3f * p.z : 0.f), 20);
  for (const Tube& lock : style.locks) cap = Join(cap, lock(p), 22);
  if (std::abs(cap) > 14) return cap;
  float strand = Strand(p);
  cap += 1.7f * std::sin(strand * .115f + .6f);
  cap += 2.2f * Ramp(5, 0, std::abs(p.x - 29.5f - .1f * p.z)) * Ramp(1240, 1262, p.y) *
         Ramp(-40, 0, p.z);  // the parting
  if (style.curls > 0) {
    vec3 q = p * .105f;
    cap -= style.curls * .6f * std::sin(q.x + 1.5f * std::sin(q.z)) * std::sin(q.y * 1.2f + std::sin(q.x)) *
           Ramp(1230, 1150, p.y);
  }
  return cap;
}

}  // namespace

const std::vector<std::string>& HairStyles() {
  static const std::vector<std::string> names = [] {
    std::vector<std::string> list;
    for (const Style& style : Styles()) list.push_back(style.name);
    return list;
  }();
  return names;
}

Model MakeHairModel(const std::string& name) {
  const Style* style = nullptr;
  for (const Style& known : Styles()) {
    if (known.name == name) style = &known;
  }
  if (!style) throw std::runtime_error("unknown hair " + name);
  Field solid = [&](vec3 p) { return Solid(*style, p); };
  Surface mesh = Polygonise(solid, {-190, 885, -205}, {190, 1390, 115}, 3.6f);
  mesh = Cut(mesh, [](const SurfaceVertex& vertex) { return Skull(vertex.position) + 7; });
  Thin(mesh, 6000, 1);
  mesh.ForEach([&](SurfaceVertex& vertex) {
    vertex.normal = glm::normalize(Gradient(solid, vertex.position, 1.5f) + vec3(0, 0, 1e-6f));
    vertex.cloth = {Strand(vertex.position), vertex.position.y};
    Bind(vertex, Hang::Locks);
  });
  Surface shoulders = Polygonise([](vec3 p) { return Torso(p, 0); }, {-100, 880, -80}, {100, 1100, 90}, 10);
  Surface skull = Polygonise(Skull, {-100, 1040, -110}, {100, 1260, 80}, 8);
  BakeOpenness({&mesh}, {&mesh, &shoulders, &skull}, 44);
  Panel panel;
  panel.mesh = std::move(mesh);
  panel.tile = 256;
  panel.material.texture = "strands";
  panel.material.name = "hair";
  panel.material.surface = ModelSurface::Hair;
  panel.material.shine = .3f;
  return ToModel({panel});
}
