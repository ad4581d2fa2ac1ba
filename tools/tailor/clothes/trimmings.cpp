// What is laid on cloth: frills and piping along its edges, belts, strips, patches, collars.
#include <stdexcept>

#include "tools/tailor/body/body.h"
#include "tools/tailor/clothes/garment.h"
#include "tools/tailor/clothes/layout.h"
#include "tools/tailor/table/edges.h"

// Cloth that hangs over an arm from her shoulder rises only a little with it.
static void HangFromShoulder(SurfaceVertex& vertex, float share) {
  for (int i = 0; i < 4; ++i) {
    const int bone = vertex.bone[i];
    if (bone != ArmL && bone != ArmR) continue;
    const auto shoulder = uint8_t(bone == ArmL ? ClavicleL : ClavicleR);
    int to = 3;  // the lightest one gives way
    for (int k = 0; k < 4; ++k)
      if (k != i && vertex.bone[k] == shoulder) to = k;
    if (to == i) return;
    const auto moved = uint8_t(float(vertex.weight[i]) * share);
    vertex.bone[to] = shoulder;
    vertex.weight[i] = uint8_t(vertex.weight[i] - moved);
    vertex.weight[to] = uint8_t(vertex.weight[to] + moved);
  }
}

// Gathered cloth that hangs from an edge. `down` lets it fall over the cloth instead of standing off it.
void AddFrill(Garment& garment, const Words& words) {
  float length = words.Number("length", 22), flare = words.Number("flare", 10),
        depth = words.Number("depth", 5);
  float gather = words.Number("gather", 26), down = words.Number("down", 0),
        tips = words.Number("tips", 0);
  Panel panel = garment.NewPanel(words, "main");
  panel.lies = length < 16;  // a narrow one would only darken some corners of the cloth
  for (const Border& edge : EdgesOf(garment.surface, words.Text("at", "hem"), gather / 6)) {
    int columns = int(edge.points.size()), rows = 4;
    float folds = std::round(float(columns) * edge.spacing / gather);
    Surface frill = Sheet(rows + 1, columns, edge.closed, [&](int row, int column) {
      SurfaceVertex vertex = edge.points[size_t(column)];
      float t = float(row) / float(rows), place = float(column) / float(columns) * 6.28318f * folds;
      float wave = std::cos(place + .6f * std::sin(place / folds * 5));
      float tip = std::abs(std::sin(float(column) / float(columns) * 3.14159f * tips));  // 1 at a point
      float tall = tips > 0 ? length * (.25f + .75f * tip * tip) : length;
      vec3 fall = glm::normalize(glm::mix(edge.away[size_t(column)], vec3(0, -1, 0), down));
      vec3 out = glm::normalize(vertex.normal * vec3(1, .3f, 1) + vec3(0, 0, 1e-6f));
      vertex.position +=
          fall * (tall * t - 2) + out * (1.5f + flare * std::pow(t, .8f) + depth * wave * std::pow(t, .6f));
      if (down > 0) HangFromShoulder(vertex, .3f + .35f * t);
      vertex.streak = wave * (.3f + .5f * t);
      vertex.cloth = {float(column) * edge.spacing, length * (1 - t)};
      return vertex;
    });
    vec3 middle = edge.Middle();  // a sheet along an edge may run either way round
    float outwards = 0;
    for (const SurfaceVertex& vertex : frill.vertices)
      outwards += glm::dot(vertex.normal, glm::normalize((vertex.position - middle) * vec3(1, .01f, 1)));
    if (outwards < 0) {
      for (size_t i = 0; i < frill.indices.size(); i += 3)
        std::swap(frill.indices[i + 1], frill.indices[i + 2]);
      SmoothNormals(frill);
    }
    panel.mesh.Add(frill);
  }
  garment.panels.push_back(std::move(panel));
}

// A round cord along an edge: piping when thin, fur when thick and fuzzy.
void AddPiping(Garment& garment, const Words& words) {
  float radius = words.Number("size", 3), rough = words.Number("rough", 0);
  Panel panel = garment.NewPanel(words, "accent");
  panel.lies = radius < 8;
  for (const Border& edge :
       EdgesOf(garment.surface, words.Text("at", "all"), std::max(11.f, radius * 1.1f))) {
    int columns = int(edge.points.size()), around = radius > 8 ? 10 : 4;
    Surface cord = Sheet(around + 1, columns, edge.closed, [&](int row, int column) {
      SurfaceVertex vertex = edge.points[size_t(column)];
      float angle = float(row) / float(around) * 6.28318f;
      vec3 out = vertex.normal * std::cos(angle) + edge.away[size_t(column)] * std::sin(angle);
      float size = radius * (1 + rough * (std::sin(float(column) * 2.3f + 3 * std::sin(angle)) * .5f +
                                          .5f * std::sin(float(column) * 1.1f + angle * 2)));
      vertex.position += out * size;
      vertex.streak = 0;
      vertex.cloth = {float(column) * edge.spacing, angle * radius};
      return vertex;
    });
    panel.mesh.Add(cord);
  }
  garment.panels.push_back(std::move(panel));
}

void AddBelt(Garment& garment, const Words& words) {
  float height = words.Number("height", 22), at = words.Number("at", waistHeight),
        thick = words.Number("thick", 3);
  auto above = [=](const SurfaceVertex& vertex) {
    // The waist rises at the sides.
    float curve = std::abs(at - waistHeight) < 25 ? .002f * vertex.position.x * vertex.position.x : 0;
    return vertex.position.y - at - curve;
  };
  auto noSleeve = [](const SurfaceVertex& vertex) {
    const vec3 p = vertex.position;
    return p.y > 560 ? std::min(125 - std::abs(p.x), Armhole(p)) : 9;
  };
  garment.AddBand(words, "accent",
                  {noSleeve, [=](const SurfaceVertex& v) { return height / 2 - above(v); },
                   [=](const SurfaceVertex& v) { return height / 2 + above(v); }},
                  thick);
}

// A straight strip over the front (or the back) from one place to another: sashes, plackets, seams.
void AddStrip(Garment& garment, const Words& words) {
  std::vector<float> from = words.Numbers("from"), to = words.Numbers("to");
  if (from.size() != 2 || to.size() != 2) throw std::runtime_error("a strip needs from=x,y and to=x,y");
  float width = words.Number("width", 8), side = words.Has("back") ? -1 : 1;
  bool both = words.Has("both");
  vec2 start(from[0], from[1]), line = vec2(to[0], to[1]) - start;
  float length = glm::length(line);
  auto place = [=](const SurfaceVertex& vertex) {  // along the strip, and beside it
    vec2 away = vec2(both ? std::abs(vertex.position.x) : vertex.position.x, vertex.position.y) - start;
    return vec2(glm::dot(away, line), line.x * away.y - line.y * away.x) / length;
  };
  garment.AddBand(words, "accent",
                  {[=](const SurfaceVertex& v) { return v.normal.z * side * 20; },
                   [=](const SurfaceVertex& v) { return width / 2 - place(v).y; },
                   [=](const SurfaceVertex& v) { return width / 2 + place(v).y; },
                   [=](const SurfaceVertex& v) { return place(v).x; },
                   [=](const SurfaceVertex& v) { return length - place(v).x; }},
                  words.Number("thick", 3));
}

// The rim of a patch or collar, so that it stands out from cloth of the same colour.
static void Darken(Panel& panel) {
  const float ink[3] = {.23f, .12f, .22f};
  for (int i = 0; i < 3; ++i) panel.material.colour[i] = glm::mix(panel.material.colour[i], ink[i], .42f);
  panel.material.texture.clear();
}

// A patch on the front: pockets, flaps, hearts.
void AddPatch(Garment& garment, const Words& words) {
  std::vector<float> at = words.Numbers("at"), size = words.Numbers("size");
  if (at.size() != 2 || size.empty()) throw std::runtime_error("a patch needs at=x,y and size=width,height");
  std::string shape = words.Text("shape", "pocket");
  bool both = words.Has("both");
  vec2 middle(at[0], at[1]), half = vec2(size[0], size.back()) * .5f;
  auto region = [=](float smaller) {
    return [=](const SurfaceVertex& vertex) {
      vec2 p = vec2(both ? std::abs(vertex.position.x) : vertex.position.x, vertex.position.y) - middle;
      float inside = 0;
      if (shape == "heart") {
        vec2 q(std::abs(p.x) / half.x, p.y / half.y);
        inside =
            (1 - std::sqrt(q.x * q.x + std::pow(q.y * 1.15f - .75f * std::sqrt(q.x + .02f), 2.f))) * half.x;
      } else {  // a box with rounded lower corners
        float corner = std::min(8.f, std::min(half.x, half.y) * .6f) * (p.y < 0 ? 1.f : .3f);
        vec2 q = glm::abs(p) - half + corner;
        inside = corner - glm::length(glm::max(q, vec2(0))) - std::min(std::max(q.x, q.y), 0.f);
      }
      return std::min(inside - smaller, vertex.normal.z * 20);
    };
  };
  std::string colour = shape == "heart" ? "accent" : "main";
  garment.AddBand(words, colour, {region(-1.6f)}, 1.4f);
  Darken(garment.panels.back());
  garment.AddBand(words, colour, {region(0)}, words.Number("thick", 2.6f));
}

// A round collar lies along the neck; it opens in front.
static Region RoundCollar(const Garment& garment, float size) {
  std::vector<vec3> neck;
  for (const Border& edge : EdgesOf(garment.surface, "top", 4)) {
    for (const SurfaceVertex& point : edge.points) neck.push_back(point.position);
  }
  return [=](const SurfaceVertex& vertex) {
    vec3 p = vertex.position;
    if (p.y < 880 || std::abs(p.x) > 90) return -9.f;
    float nearest = 1e9f;
    for (vec3 point : neck) nearest = std::min(nearest, glm::distance(p, point));
    return p.z > 0 ? -Meet(nearest - size, 1.5f - std::abs(p.x), 14) : size - nearest;
  };
}

// Two flaps from the neck to their tips; `drop` is how far down the front they meet.
static Region PointedCollar(float size, float drop, float spread) {
  vec2 meet(2, 953 - drop), tip(10 + size * .95f * spread, meet.y + size * .5f),
      shoulder(38 + size * .55f, 988);
  auto beside = [](vec2 a, vec2 b, vec2 p) {
    vec2 line = glm::normalize(b - a), away = p - a;
    return line.x * away.y - line.y * away.x;
  };
  return [=](const SurfaceVertex& vertex) {
    vec2 p(std::abs(vertex.position.x), vertex.position.y);
    if (vertex.position.z < -8) return std::min(p.y - (988 - size * .45f), 38 + size * .5f - p.x);
    return std::min(beside(meet, tip, p), beside(tip, shoulder, p));
  };
}

// Of a jacket: each side has a lapel, which narrows down to where it is buttoned, and the collar above a notch.
static Region Lapels(float size, float drop) {
  const vec2 meet(1, 950 - drop), tip(16 + size * .72f, meet.y + size * .86f),
      notch(tip.x - size * .3f, tip.y + 5), point(tip.x - size * .06f, tip.y + size * .19f),
      shoulder(40 + size * .26f, 988);
  const auto beside = [](vec2 a, vec2 b, vec2 p) {
    const vec2 line = glm::normalize(b - a), away = p - a;
    return line.x * away.y - line.y * away.x;
  };
  return [=](const SurfaceVertex& vertex) {
    const vec2 p(std::abs(vertex.position.x), vertex.position.y);
    if (vertex.position.z < -8) return std::min(p.y - (988 - size * .3f), 40 + size * .26f - p.x);
    return std::max(std::min(beside(meet, tip, p), beside(tip, notch, p)),
                    std::min(beside(notch, point, p), beside(point, shoulder, p)));
  };
}

void AddCollar(Garment& garment, const Words& words) {
  const float size = words.Number("size", 34), drop = words.Number("drop", 10);
  const Region region = words.Has("round")    ? RoundCollar(garment, size)
                        : words.Has("lapels") ? Lapels(size, drop)
                                              : PointedCollar(size, drop, words.Number("spread", 1));
  garment.AddBand(words, "accent", {[region](const SurfaceVertex& vertex) { return region(vertex) + .9f; }},
                  1.6f);
  Darken(garment.panels.back());
  garment.AddBand(words, "accent", {region}, 2.8f, 2.5f);
}
