// Small solid things sewn on cloth: buttons, bows, hoods.
#include <stdexcept>

#include "tools/tailor/body/body.h"
#include "tools/tailor/clothes/garment.h"

namespace {

// The vertex of the cloth that lies in front (or at the back) at x, y.
const SurfaceVertex& ClothAt(const Garment& garment, vec2 at, float side = 1) {
  const SurfaceVertex* best = nullptr;
  float nearest = 30;
  for (const SurfaceVertex& vertex : garment.surface.vertices) {
    float away = glm::distance(vec2(vertex.position), at);
    if (vertex.normal.z * side > .1f && away < nearest) {
      nearest = away;
      best = &vertex;
    }
  }
  if (!best)
    throw std::runtime_error("no cloth at " + std::to_string(int(at.x)) + "," + std::to_string(int(at.y)));
  return *best;
}

// Sews a small mesh, made around the origin and facing +z, on a vertex of the cloth.
void Sew(Surface& onto, Surface part, const SurfaceVertex& at, float sink) {
  vec3 out = at.normal, across = glm::normalize(glm::cross(vec3(0, 1, 0), out)), up = glm::cross(out, across);
  for (SurfaceVertex& vertex : part.vertices) {
    vec3 p = vertex.position, n = vertex.normal;
    vertex.position = at.position + across * p.x + up * p.y + out * (p.z - sink);
    vertex.normal = across * n.x + up * n.y + out * n.z;
    vertex.fuller = at.fuller;
    std::copy(at.bone, at.bone + 4, vertex.bone);
    std::copy(at.weight, at.weight + 4, vertex.weight);
  }
  onto.Add(part);
}

Surface Button(float radius) {
  constexpr int around = 14;
  return Sheet(4, around, true, [&](int row, int column) {
    float angle = -float(column) / around * 6.28318f, rise = float(row) / 3 * 1.5f;
    SurfaceVertex vertex;
    vertex.position =
        vec3(vec2(std::cos(angle), std::sin(angle)) * std::cos(rise), std::sin(rise) * .55f) * radius;
    return vertex;
  });
}

}  // namespace

Surface SatinBow(float size, float tails, float fine) {
  Field bow = [=](vec3 p) {
    vec3 q = Mirrored(p) / size;
    float open = .16f + .34f * Ramp(0, .8f, q.x);  // loops widen towards their ends
    float pleat = .03f * std::cos(q.y / open * 5) * Ramp(.9f, .3f, q.x);
    float loop = Ball(q - vec3(.52f, .06f * q.x, .12f), {.5f, open, .2f + pleat});
    float solid = Join(loop, Ball(q - vec3(0, 0, .17f), {.17f, .2f, .19f}), .04f);
    if (tails > 0) {
      float down = glm::clamp(-q.y / tails, 0.f, 1.f);
      vec3 tail = q - vec3(.08f + .34f * down, 0, .07f);
      float flat = std::max(std::abs(tail.x) - .12f - .07f * down, std::abs(tail.z) - .035f);
      solid = Join(solid, std::max(flat, std::max(q.y, -q.y - tails - .25f * std::abs(tail.x))), .03f);
    }
    return solid * size;
  };
  float low = size * std::max(.62f, tails + .1f);
  Surface mesh = Polygonise(bow, vec3(-1.1f * size, -low, -.2f * size),
                            vec3(1.1f * size, .62f * size, .6f * size), size / 17 / fine);
  Thin(mesh, size_t((size < 20 ? 240 : 600) * fine * fine), size * .018f / fine);
  for (SurfaceVertex& vertex : mesh.vertices) {
    vertex.normal = glm::normalize(Gradient(bow, vertex.position, size / 25) + vec3(0, 0, 1e-6f));
    float beside = std::abs(vertex.position.x) / size;
    if (beside > .15f)
      vertex.streak =
          .7f * std::cos(vertex.position.y / size * 14 / (.5f + beside)) * Ramp(.95f, .25f, beside);
    vertex.cloth = vec2(vertex.position);
  }
  return mesh;
}

// count buttons between the heights from= and to=; x= places them beside the middle, both= on both sides.
void AddButtons(Garment& garment, const Words& words) {
  float count = words.Number("count", 4), from = words.Number("from", 930), to = words.Number("to", 720);
  float radius = words.Number("size", 6), x = words.Number("x", 0);
  Panel panel = garment.NewPanel(words, "accent");
  panel.material.shine = words.Number("shine", .6f);
  const float sink = -1.5f - garment.Above();
  for (int i = 0; i < int(count); ++i) {
    float y = count > 1 ? glm::mix(from, to, float(i) / (count - 1)) : from;
    Sew(panel.mesh, Button(radius), ClothAt(garment, {x, y}), sink);
    if (words.Has("both")) Sew(panel.mesh, Button(radius), ClothAt(garment, {-x, y}), sink);
  }
  panel.lies = true;
  garment.panels.push_back(std::move(panel));
}

void AddBow(Garment& garment, const Words& words) {
  std::vector<float> at = words.Numbers("at");
  if (at.size() != 2) throw std::runtime_error("a bow needs at=x,y");
  Panel panel = garment.NewPanel(words, "accent");
  Surface bow = SatinBow(words.Number("size", 30), words.Number("tails", 0));
  Sew(panel.mesh, bow, ClothAt(garment, {at[0], at[1]}, words.Has("back") ? -1 : 1), words.Number("sink", 0));
  garment.panels.push_back(std::move(panel));
}

// A hood that lies on the shoulders.
void AddHood(Garment& garment, const Words& words) {
  float size = words.Number("size", 1);
  Panel panel = garment.NewPanel(words, "main");
  Field hood = [=](vec3 p) {
    vec3 q = (p - vec3(0, 992, -30)) / size;
    float outside = Ball(q, {76, 40, 50}), bag = Ball(q - vec3(0, -22, -24), {52, 46, 30});
    float hollow = Ball(q - vec3(0, 22, 20), {54, 46, 50});
    return Meet(Join(outside, bag, 18), -hollow, 8) * size;
  };
  Surface mesh = Polygonise(hood, {-100, 880, -130}, {100, 1060, 60}, 3.4f);
  Thin(mesh, 1400, .5f);
  mesh.ForEach([&](SurfaceVertex& vertex) {
    vertex.normal = glm::normalize(Gradient(hood, vertex.position, 2) + vec3(0, 0, 1e-6f));
    vertex.cloth = vec2(vertex.position);
    BindTo(vertex, Chest);
  });
  panel.mesh = std::move(mesh);
  garment.panels.push_back(std::move(panel));
}
