/*
 * Measures the light at a place by sending rays from it. The constructor works out which part of
 * the plane z = 0 the picture shows, and both forms of IsSeen test against it so that callers can
 * skip what stays outside. At gathers open space, near colours and the window's light itself and
 * leaves the sun to Sun and the lamps to Lamps. The room is kept by reference and must outlive the
 * object.
 */
#include "tools/joiner/lighting.h"

#include <algorithm>
#include <cstdio>

namespace {

// Directions around `axis`, spread evenly by the golden angle; `wide` is the radius of their bundle.
struct Bundle {
  vec3 axis, side, up;

  explicit Bundle(vec3 axis)
      : axis(axis),
        side(glm::normalize(glm::cross(axis, std::abs(axis.y) < .9f ? vec3(0, 1, 0) : vec3(1, 0, 0)))),
        up(glm::cross(axis, side)) {}
  vec3 Off(int i, int count, float turn) const {
    // The root gives each ray an equal area of the disc; without it they would crowd in the
    // middle.
    float angle = float(i) * 2.39996f + turn, out = std::sqrt((float(i) + .5f) / float(count));
    return (side * std::cos(angle) + up * std::sin(angle)) * out;
  }
  vec3 Narrow(int i, int count, float turn, float wide) const {
    return glm::normalize(axis + Off(i, count, turn) * wide);
  }
  // Lifts the disc onto the half sphere, which spreads directions by the cosine to the axis, so At
  // can add them up without weights.
  vec3 Half(int i, int count, float turn) const {  // half of all directions, more of them along the axis
    vec3 off = Off(i, count, turn);
    return off + axis * std::sqrt(std::max(0.f, 1 - glm::dot(off, off)));
  }
};

}  // namespace

Lighting::Lighting(const Interior& room) : room_(room), rays_(room) {
  const Words& words = room.words;
  int width = 0, height = 0;
  // Without a picture the eye stays extremely far away and the limits extremely wide, so nothing
  // in a room of normal size is left out.
  if (std::sscanf(words.Text("picture", "").c_str(), "%dx%d", &width, &height) != 2) return;
  eye_ = words.Vector("eye", {0, 120, 620});
  const float tall = words.Number("tall", 250), foot = words.Number("foot", -34);
  const float half = tall / 2 * float(width) / float(height) + std::abs(words.Number("aside", 0));
  low_ = {eye_.x - half, foot}, high_ = {eye_.x + half, foot + tall};
}

vec2 Lighting::InPicture(vec3 position) const {
  // Follows the line from the eye through the place to z = 0: halfway to the eye, the distance
  // from the middle doubles. The place must lie in front of the eye.
  return vec2(eye_) + vec2(position - eye_) * (eye_.z / (eye_.z - position.z));
}

bool Lighting::IsSeen(vec3 position) const {
  constexpr float around = 20;  // light is softened over some centimetres
  if (position.z > eye_.z - around) return false;
  return glm::all(glm::greaterThan(InPicture(position + vec3(around, around, 0)), low_)) &&
         glm::all(glm::lessThan(InPicture(position - vec3(around, around, 0)), high_));
}

bool Lighting::IsSeen(const Solid& solid) const {
  vec2 low(1e9f), high(-1e9f);
  for (const Corner& corner : solid.corners) {
    // So close to the eye or behind it the projection breaks down, so the solid counts as seen.
    if (corner.position.z > eye_.z - 1) return true;
    const vec2 p = InPicture(corner.position);
    low = glm::min(low, p), high = glm::max(high, p);
  }
  return glm::all(glm::greaterThan(high, low_)) && glm::all(glm::lessThan(low, high_));
}

Light Lighting::At(vec3 position, vec3 normal, float turn) const {
  constexpr float reach = 90, closeBy = 22;  // a wide shade, and a narrow one where things touch
  constexpr float far = 320;
  const int looks = turn > 0 ? 28 : 56, beams = looks * 3 / 7;
  Light light;
  // Starts half a centimetre off the surface, so that rays do not hit it at once.
  vec3 from = position + normal * .5f;
  Bundle around(normal), window(toLight);
  float seen = 0, touches = 0;
  for (int i = 0; i < looks; ++i) {
    RoomRays::Hit hit = rays_.Look(from, around.Half(i, looks, turn), reach);
    seen += hit.distance / reach;
    touches += std::min(1.f, hit.distance / closeBy);
    if (hit.thing < 0) continue;
    float close = (1 - hit.distance / reach) / float(looks);
    light.near += room_.things[size_t(hit.thing)].material.colour * close;
    light.nearness += close;
  }
  // With something 11 cm away on all sides, this is 11 / 90 * .5 ^ .6, about .08.
  light.open = seen / float(looks) * std::pow(touches / float(looks), .6f);
  if (glm::dot(normal, toLight) > -.3f) {
    // The default is 1, so the sum has to begin at 0.
    light.window = 0;
    for (int i = 0; i < beams; ++i)  // shadows fade with their way
      light.window +=
          rays_.Look(from, window.Narrow(i, beams, turn, .34f), far).distance / far / float(beams);
  }
  light.sun = Sun(from, normal, turn);
  light.lamps = Lamps(from, normal);
  return light;
}

float Lighting::Sun(vec3 from, vec3 normal, float turn) const {
  if (room_.panes.empty() || glm::dot(normal, toLight) <= 0) return 0;
  const int count = turn > 0 ? 8 : 24;
  const float wide = turn > 0 ? .018f : .10f;  // corners lie too far apart for a sharp edge
  Bundle sun(toLight);
  float falls = 0;
  for (int i = 0; i < count; ++i) {
    vec3 way = sun.Narrow(i, count, turn, wide);
    bool passes = std::ranges::any_of(room_.panes, [&](const Pane& pane) {
      vec3 through = glm::cross(pane.across, pane.up);
      // Where the ray meets the pane's plane, seen from the pane's corner. With `across` 100 long,
      // 25 along it gives u = .25.
      vec3 p = from + way * (glm::dot(pane.corner - from, through) / glm::dot(way, through)) - pane.corner;
      float u = glm::dot(p, pane.across) / glm::dot(pane.across, pane.across);
      float v = glm::dot(p, pane.up) / glm::dot(pane.up, pane.up);
      return u > 0 && u < 1 && v > 0 && v < 1;
    });
    // The ray is followed only after it passes a pane, as that test is cheaper.
    if (passes && rays_.Look(from, way, 600).thing < 0) falls += 1.f / float(count);
  }
  return falls;
}

vec3 Lighting::Lamps(vec3 from, vec3 normal) const {
  constexpr float shade = 30;  // the lamp's own shade does not hide it
  vec3 sum(0);
  for (const Glow& glow : room_.glows) {
    vec3 way = glow.at - from;
    float distance = std::max(.01f, glm::length(way)), fade = 1 - distance / glow.reach;
    // Light reaches somewhat around the edge: it ends where the cosine falls to about -.54, not at
    // 0.
    float faces = glm::dot(normal, way) / distance * .65f + .35f;
    if (fade <= 0 || faces <= 0) continue;
    // The ray stops 30 short of the lamp and is sent only if more than 4 remain. A lamp that is
    // hidden still gives a quarter.
    if (distance > shade + 4 && rays_.Look(from, way / distance, distance - shade).thing >= 0) fade *= .25f;
    sum += glow.colour * (fade * fade * faces * glow.strength);
  }
  return sum;
}
