#include "tools/joiner/shading.h"

#include <algorithm>

static float Smooth(float from, float to, float x) {
  float t = glm::clamp((x - from) / (to - from), 0.f, 1.f);
  return t * t * (3 - 2 * t);
}

static const vec3 toPaint =
    glm::normalize(vec3(-.57f, .66f, .49f));  // from high up: tops are lighter than fronts
static const vec3 sunlight(1, .953f, .85f), cream(1, .953f, .863f), reddish(.55f, .26f, .22f);

// What the base becomes where no light falls.
static vec3 ShadeOf(vec3 base, const Light& light) {
  vec3 deep =
      glm::mix(base * glm::mix(base, vec3(.86f, .78f, .76f), .35f) * vec3(.93f, .80f, .78f), reddish, .20f);
  if (light.nearness <= 0) return deep;
  vec3 near = light.near / light.nearness;  // neighbours throw their colour into it
  near = glm::mix(near / std::max(.2f, glm::dot(near, vec3(.3f, .55f, .15f))), vec3(1), .4f);
  return glm::mix(deep, deep * near, std::min(.75f, light.nearness * 1.6f));
}

vec3 PaintOf(vec3 base, const Light& light, const Place& place, const Material& material) {
  const float key = glm::dot(place.normal, toPaint), open = Smooth(0, .80f, light.open);
  const float wrapped = Smooth(-.6f - material.fuzz * .3f, .95f, key);
  float level = wrapped * glm::mix(.60f, 1.f, light.window) * glm::mix(.34f, 1.f, open) + place.streak * .2f;
  level = glm::clamp(level, 0.f, 1.2f);
  // The window is at the upper left.
  level *= 1 + glm::clamp(glm::dot(place.position - vec3(0, 100, -60), toPaint) / 1600, -.12f, .12f);
  vec3 paint = glm::mix(ShadeOf(base, light), base, Smooth(.0f, .80f, level));
  paint = glm::mix(paint, glm::mix(base, cream, .55f), Smooth(.74f, 1.1f, level) * .36f);

  // Edges shine towards the window and glow warmly away from it.
  const float edge = 1 - std::max(0.f, glm::dot(place.normal, place.toEye)), narrow = edge * edge;
  const float side = glm::dot(glm::normalize(vec2(place.normal) + 1e-4f), vec2(-.80f, .60f));
  const float rim = Smooth(.2f, .95f, side) * (.26f + .3f * material.fuzz) * (.4f + .6f * light.window);
  paint = glm::mix(paint, vec3(1, .925f, .84f), narrow * rim * open);
  paint = glm::mix(paint, glm::mix(base, vec3(1, .70f, .62f), .45f),
                   narrow * Smooth(.3f, 1, -side) * .26f * open);
  const float gloss = std::max(0.f, glm::dot(place.normal, glm::normalize(toLight * .8f + place.toEye)));
  paint += vec3(1, .94f, .86f) * (std::pow(gloss, 18.f) * material.shine * .34f * light.window * open);

  paint =
      glm::mix(paint, glm::mix(base, sunlight, .8f), std::min(.9f, light.sun * 1.5f * std::max(0.f, key)));
  paint = glm::mix(paint, base, material.bright);
  const vec3 lamp = glm::min(light.lamps, vec3(1));  // lifts the paint towards its own colour
  return glm::clamp(paint + (1.f - paint) * lamp * (base * .6f + .4f), vec3(0), vec3(1));
}
