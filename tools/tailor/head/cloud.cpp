#include <cmath>

#include "tools/tailor/body/body.h"
#include "tools/tailor/head/locks.h"

namespace {

constexpr vec3 middle(0, 1183, -24);

float FromFace(vec3 p) { return Ball(p - vec3(0, 1114, 104), vec3(87, 101, 104)); }

// All that her curls stand on: a ball around the head, open where her face looks out.
Field Form(float size) {
  return [=](vec3 p) {
    const float ball = Ball(p - middle, vec3(124, 116, 108) * size);
    return Meet(Meet(ball, -FromFace(p), 16), 1074 - p.y + .2f * (p.z + 24), 34);
  };
}

// Places on it that are at least `apart`.
std::vector<SurfaceVertex> Spread(const Surface& form, float apart) {
  std::vector<SurfaceVertex> places;
  for (size_t i = 0; i < form.vertices.size(); ++i) {
    const SurfaceVertex& one = form.vertices[i * 7919 % form.vertices.size()];  // all over it from the start
    if (std::ranges::all_of(places, [&](const SurfaceVertex& other) {
          return glm::distance(one.position, other.position) > apart;
        }))
      places.push_back(one);
  }
  return places;
}

// A small dome; its strands wind around it.
void AddCurl(Surface& hair, const SurfaceVertex& place, float size, int seed) {
  constexpr uint32_t columns = 7;
  constexpr float bends[] = {.12f, .85f, 1.5f};
  const vec3 up = glm::normalize(place.normal + .3f * vec3(Noise(seed), Noise(seed + 1), Noise(seed + 2))),
             side = glm::normalize(glm::cross(up, vec3(Noise(seed + 4), Noise(seed + 5), Noise(seed + 6)))),
             ahead = glm::cross(up, side);
  Surface curl;
  for (uint32_t ring = 0; ring < std::size(bends); ++ring)
    for (uint32_t i = 0; i <= columns; ++i) {
      const float bend = bends[ring], angle = (float(i) + .5f * float(ring)) / columns * 2 * pi;
      SurfaceVertex vertex;
      const vec3 around = side * std::cos(angle) + ahead * std::sin(angle);
      vertex.normal = up * std::cos(bend) + around * std::sin(bend);
      vertex.position = place.position + (ring > 0 ? vertex.normal : up) * size;
      vertex.cloth = hairTile * (.5f + .5f * bend / bends[2] * vec2(std::cos(angle), std::sin(angle)));
      vertex.streak = .4f - .35f * float(ring) + .15f * Noise(seed + 3);
      curl.vertices.push_back(vertex);
    }
  for (uint32_t i = 0; i < columns; ++i) {
    const uint32_t inner = columns + 1 + i, outer = inner + columns + 1;
    for (const uint32_t corner : {i, inner, inner + 1, inner, outer, inner + 1, inner + 1, outer, outer + 1})
      curl.indices.push_back(corner);
  }
  hair.Add(curl);
}

}  // namespace

Surface Cloud(const Words& words) {
  const Field solid = Form(words.Number("cloud", 1));
  Surface form = Polygonise(solid, {-150, 1040, -160}, {150, 1330, 110}, 4);
  form = Cut(form, [](const SurfaceVertex& vertex) { return Skull(vertex.position) - 2; });
  form.ForEach([&](SurfaceVertex& vertex) {
    vertex.normal = glm::normalize(Gradient(solid, vertex.position, 2) + vec3(0, 0, 1e-6f));
    vertex.streak = -1;
  });
  const std::vector<SurfaceVertex> places = Spread(form, 18.5f);
  Surface hair;
  int seed = 0;
  for (const SurfaceVertex& place : places) {
    std::vector<float> near;
    for (const SurfaceVertex& other : places) near.push_back(glm::distance(place.position, other.position));
    std::ranges::nth_element(near, near.begin() + 4);
    const float room = glm::clamp(near[4] * .71f, 11.f, 17.f),  // as large as its neighbours let it be
        finer = glm::mix(.78f, 1.f, Ramp(0, 14, FromFace(place.position)));
    AddCurl(hair, place, room * finer, seed += 7);
  }
  Thin(form, 500, 3);
  hair.Add(form);
  return hair;
}
