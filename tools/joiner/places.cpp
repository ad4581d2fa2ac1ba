#include "tools/joiner/places.h"

#include <glm/gtc/matrix_transform.hpp>

static const vec3 X(1, 0, 0), Y(0, 1, 0), Z(0, 0, 1);

static glm::mat4 Around(vec3 axis, float degrees) {
  return glm::rotate(glm::mat4(1), glm::radians(degrees), axis);
}

std::vector<glm::mat4> PlacesOf(const Words& words) {
  const glm::mat4 one(1);
  const vec3 at = Three(words, "at"), step = Three(words, "step");
  const float turn = words.Number("turn", 0), lean = words.Number("lean", 0),
              tilt = words.Number("tilt", 0) - (words.Has("flat") ? 90.f : 0.f),
              scale = words.Number("scale", 1), vary = words.Number("vary", 0);
  const std::vector<float> ring = words.Numbers("ring");  // count, radius, degrees of the whole
  const std::vector<float> fan = words.Numbers("fan");    // count, degrees of the whole, radius
  const int count = int(!ring.empty() ? ring[0] : !fan.empty() ? fan[0] : words.Number("repeat", 1));
  const float radius = ring.size() > 1 ? ring[1] : 0, arc = ring.size() > 2 ? ring[2] : 360;
  const float spread = fan.size() > 1 && count > 1 ? fan[1] : 0, reach = fan.size() > 2 ? fan[2] : 0;

  std::vector<glm::mat4> places;
  for (int i = 0; i < count; ++i) {
    // Steps of the golden angle look like chance, and are the same on every machine.
    auto chance = [&](float k) { return vary * (2 * glm::fract(float(i) * .618034f * k + .37f * k) - 1); };
    glm::mat4 place = glm::translate(one, at + step * float(i));
    if (!ring.empty()) {
      place *= Around(Y, arc * (float(i) + chance(3) * .4f) / float(count));
      place = glm::translate(place, Z * radius);
    }
    const float finger = spread > 0 ? spread * ((float(i) + chance(11) * .5f) / float(count - 1) - .5f) : 0;
    place *= Around(Y, turn + (ring.empty() ? chance(2) * 40 : 0)) * Around(Z, -lean - finger);
    place = glm::translate(place, Y * reach) * Around(X, tilt * (1 + chance(5) * .6f));
    places.push_back(glm::scale(place, vec3(scale * (1 + chance(7) * .5f))));
  }

  auto mirror = [&](vec3 way) {
    for (size_t i = 0, n = places.size(); i < n; ++i) places.push_back(glm::scale(one, way) * places[i]);
  };
  const bool four = words.Has("four");
  if (words.Has("mirror") || four) mirror({-1, 1, 1});
  if (four) mirror({1, 1, -1});
  return places;
}
