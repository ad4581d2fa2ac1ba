#include "body.h"
#include "colour.h"
#include "figure.h"
#include "shade.h"

namespace {

// The outline of the face drawing, turned into rings.
struct Ring {
  float y, halfWidth, front, back;
};
constexpr Ring rings[] = {{1043.5f, 0, 34, 34},   {1046, 13, 42, 22},     {1051, 24, 47.5f, 10},
                          {1058, 34, 51, -2},     {1067, 43.5f, 54, -12}, {1080, 55, 57, -26},
                          {1100, 68.5f, 60, -48}, {1120, 79, 62, -70},    {1140, 85.5f, 63, -84},
                          {1161, 87, 64, -93},    {1185, 85, 65, -97},    {1205, 78.5f, 61, -94},
                          {1225, 66.5f, 51, -84}, {1240, 51, 38, -68},    {1249, 34, 22, -50},
                          {1253.5f, 17, 6, -34},  {1255, 0, -12, -12}};

Ring Mix(const Ring& a, const Ring& b, float t) {
  return {glm::mix(a.y, b.y, t), glm::mix(a.halfWidth, b.halfWidth, t), glm::mix(a.front, b.front, t),
          glm::mix(a.back, b.back, t)};
}

Ring RingAt(float y) {
  size_t i = 0;
  while (i + 2 < std::size(rings) && y > rings[i + 1].y) ++i;
  return Mix(rings[i], rings[i + 1], glm::clamp((y - rings[i].y) / (rings[i + 1].y - rings[i].y), 0.f, 1.f));
}

std::vector<Ring> FineRings() {
  std::vector<Ring> fine;
  for (size_t i = 0; i + 1 < std::size(rings); ++i) {
    int parts = rings[i + 1].y - rings[i].y > 12 ? 3 : 2;
    for (int k = 0; k < parts; ++k) fine.push_back(Mix(rings[i], rings[i + 1], float(k) / float(parts)));
  }
  fine.push_back(rings[std::size(rings) - 1]);
  for (int pass = 0; pass < 2; ++pass) {
    std::vector<Ring> rough = fine;
    for (size_t i = 2; i + 2 < fine.size(); ++i)
      fine[i] = Mix(Mix(rough[i - 1], rough[i + 1], .5f), rough[i], .5f);
  }
  return fine;
}

// Nose, eye sockets, lips, chin and cheeks.
float Relief(vec3 p) {
  struct Feature {
    vec3 at;  // beside the middle, height, how far it stands out
    vec2 size;
  };
  static const Feature features[] = {{{0, 1106, 11}, {9, 11}},      {{0, 1128, 4}, {7, 22}},
                                     {{41, 1137, -4.5f}, {24, 15}}, {{0, 1070, 3.5f}, {19, 10}},
                                     {{0, 1052, 3}, {15, 7}},       {{47, 1102, 2.5f}, {20, 18}}};
  float relief = 0;
  for (const Feature& feature : features) {
    vec2 away = (vec2(std::abs(p.x), p.y) - vec2(feature.at)) / feature.size;
    relief += feature.at.z * std::exp(-glm::dot(away, away));
  }
  return relief;
}

Surface Ears() {
  Field ear = [](vec3 p) {
    p = Mirrored(p);
    return Meet(Ball(p - vec3(86, 1133, -8), {9, 20, 13}), -Ball(p - vec3(95, 1136, -4), {6, 13, 8}), 4);
  };
  Surface ears = Polygonise(ear, {-104, 1105, -30}, {104, 1162, 14}, 3);
  Thin(ears, 360, 1);
  ears.ForEach([&](SurfaceVertex& vertex) {
    vertex.normal = glm::normalize(Gradient(ear, vertex.position) + vec3(0, 0, 1e-6f));
  });
  return ears;
}

}  // namespace

float Skull(vec3 p) {
  Ring ring = RingAt(glm::clamp(p.y, 1048.f, 1250.f));
  float skull =
      Ellipse({p.x, p.z - (ring.front + ring.back) / 2}, ring.halfWidth, (ring.front - ring.back) / 2);
  return Meet(skull, std::max(p.y - 1255, 1044 - p.y), 10);
}

Model MakeHeadModel() {
  constexpr int columns = 44;
  std::vector<Ring> fine = FineRings();
  int last = int(fine.size()) - 1;
  Surface head = Sheet(last + 1, columns, true, [&](int row, int column) {
    const Ring& ring = fine[size_t(last - row)];
    float angle = float(column) / columns * 6.28318f;
    angle -= .28f * std::sin(angle);  // denser in front
    float forward = std::cos(angle), middle = glm::mix(ring.front, ring.back, .52f);
    SurfaceVertex vertex;
    vertex.position = {std::sin(angle) * ring.halfWidth, ring.y,
                       middle + (forward > 0 ? (ring.front - middle) * std::pow(forward, .86f)
                                             : (middle - ring.back) * forward)};
    if (forward > 0) vertex.position.z += Relief(vertex.position);
    vertex.fuller = vec3(vertex.position.x * .07f, 0, 0) * Ramp(1150, 1090, ring.y);
    return vertex;
  });
  head.Add(Ears());
  for (SurfaceVertex& vertex : head.vertices) {
    BindTo(vertex, Head);
    // A picture of 220 x 220 from the front.
    vertex.cloth = {vertex.position.x + 110, vertex.position.y - 1260};
  }
  BakeOpenness({&head}, {&head}, 24);
  Panel face, skull;
  face.mesh = Cut(head, [](const SurfaceVertex& vertex) { return vertex.position.z - 4.01f; });
  face.tile = 220;
  face.material.name = "face";
  face.material.texture = "face_Mila";
  face.material.surface = ModelSurface::Face;
  skull.mesh = Cut(head, [](const SurfaceVertex& vertex) { return 4.01f - vertex.position.z; });
  skull.material.name = "skin";
  skull.material.surface = ModelSurface::Skin;
  face.material.shine = skull.material.shine = .1f;
  return ToModel({face, skull});
}

Picture PaintFace(const std::string& drawing, const Words& person) {
  auto colour = [&](const std::string& name) {
    std::string skin = person.Text("skin", "#EDB595");
    return name == "line" ? MixedHex(skin, "#7A2A20", .62f) : person.Text(name, skin);
  };
  std::string svg;
  size_t at = 0;
  for (size_t open; (open = drawing.find('{', at)) != std::string::npos;) {
    size_t close = drawing.find('}', open);
    std::string word = drawing.substr(open + 1, close - open - 1);
    size_t space = word.find(' ');
    svg += drawing.substr(at, open - at) +
           (space == std::string::npos ? colour(word)
                                       : MixedHex(colour(word.substr(0, space)), word.substr(space + 1, 7),
                                                  std::stof(word.substr(space + 9)) / 100));
    at = close + 1;
  }
  return DrawSvg(svg + drawing.substr(at), 1024, 1024);
}

void Colour(std::vector<ModelPart>& parts, const Description& person) {
  auto set = [](float(&to)[3], vec3 colour) {
    for (int i = 0; i < 3; ++i) to[i] = colour[i];
  };
  vec3 skin = ColourOf(person.words.Text("skin", "#EDB595")),
       hair = ColourOf(person.words.Text("hair", "#5B2F36"));
  for (ModelPart& part : parts) {
    if (part.surface == ModelSurface::Cloth) continue;
    set(part.colour, part.surface == ModelSurface::Hair ? hair : skin);
    if (part.surface == ModelSurface::Face) part.texture = "face_" + person.id;
    if (part.surface != ModelSurface::Hair) continue;
    set(part.print, ColourOf(person.words.Text("streak", "#A9605A")));
    set(part.second, hair * .62f);
  }
}
