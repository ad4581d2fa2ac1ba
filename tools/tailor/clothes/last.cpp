#include "tools/tailor/clothes/last.h"

#include "tools/tailor/body/body.h"

namespace {

using Keys = std::vector<vec4>;

Keys FootKeys(bool flat, float pointed) {
  Keys keys = flat ? Keys{{45, 52, -7, 16}, {46, 40, 18, 19}, {48, 26.5f, 56, 18.5f}, {49, 17, 94, 20.5f}}
                   : Keys{{45, 112, -10, 15},
                          {45, 84, -12, 16},
                          {46, 58, 16, 17},
                          {48, 32, 46, 17.5f},
                          {49, 16, 68, 16.5f}};
  float ball = keys.back().z;
  keys.push_back({50, flat ? 14.f : 11.f, ball + 20, glm::mix(flat ? 15.5f : 13.8f, 11.5f, pointed)});
  keys.push_back({50.5f, 8.5f, ball + 31 + 20 * pointed, glm::mix(10.f, 5.f, pointed)});
  return keys;
}

Keys PrintKeys(bool flat, float pointed) {
  Keys keys = flat ? Keys{{45, 0, -6, 17}, {46, 0, 34, 15.5f}, {49, 0, 92, 21.5f}}
                   : Keys{{45, 0, -28, 15.5f}, {45.5f, 0, 10, 14}, {49, 0, 62, 18.5f}};
  float ball = flat ? 94 : 68;
  keys.push_back({50, 0, ball + 20, glm::mix(15.5f, 12.f, pointed)});
  keys.push_back({50.5f, 0, ball + 31 + 20 * pointed, glm::mix(11.5f, 5.5f, pointed)});
  return keys;
}

float Through(const std::vector<vec2>& keys, float x) {  // a line through the keys, rounded at each
  auto line = [&](float at) {
    size_t i = 0;
    while (i + 2 < keys.size() && at > keys[i + 1].x) ++i;
    return glm::mix(keys[i].y, keys[i + 1].y,
                    glm::clamp((at - keys[i].x) / (keys[i + 1].x - keys[i].x), 0.f, 1.f));
  };
  return (line(x - 9) + line(x - 4) + line(x) + line(x + 4) + line(x + 9)) / 5;
}

}  // namespace

Last::Last(bool flat, float pointed)
    : flat_(flat),
      foot_(FootKeys(flat, pointed), 4),
      heel_(flat ? Keys{{45, 52, -8, 15}, {45, 18, -7, 17}}
                 : Keys{{45, 112, -12, 12}, {45, 90, -22, 14.5f}, {45, 78, -28, 14.5f}},
            3),
      print_(PrintKeys(flat, pointed), 5) {}

float Last::Foot(vec3 p) const {
  // Toes are lower than they are wide.
  const float low = flat_ ? .16f * Ramp(84, 114, p.z) : .14f * Ramp(48, 78, p.z);
  const vec3 squeezed(p.x, p.y * (1 + low), p.z);
  float under = Under(p.z), foot = Join(foot_(squeezed), heel_(p), 10);
  // The last is filled under the arch.
  float hollow = 15 * Ramp(Back() + 14, Back() + 34, p.z) * Ramp(Ball() + 4, Ball() - 30, p.z);
  foot = Join(foot, std::max(Print(p) + 2.5f, p.y - under - hollow), 9);
  return Meet(foot, under - p.y, 3);
}

float Last::Shaft(vec3 p) const {
  if (flat_) p.y += 60;
  return LegLine()(p);
}

float Last::Under(float z) const {
  if (flat_) return 0;
  static const std::vector<vec2> keys = {{-60, 65}, {-24, 63}, {0, 50}, {16, 39},
                                         {48, 11},  {64, 0},   {140, 0}};
  return Through(keys, z);
}

float Last::Print(vec3 p) const { return print_({p.x, 0, p.z}); }
