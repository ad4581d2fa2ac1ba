#include "tools/tailor/clothes/neckline.h"

#include <stdexcept>

#include "tools/tailor/body/body.h"

// deep: how far the front sinks. wide: half the opening. top: height of a straight edge.
Neckline::Neckline(const Words& words)
    : shape_(words.Text("neck", "round")),
      deep_(words.Number("deep", 0)),
      wide_(words.Number("wide", 44)),
      top_(words.Number("top", 930)) {
  for (const char* known :
       {"round", "v", "heart", "strap", "halter", "shoulder", "high", "straight", "bib"}) {
    if (shape_ == known) return;
  }
  throw std::runtime_error("unknown neck " + shape_);
}

float Neckline::Line(vec3 p) const {
  float beside = std::abs(p.x), front = Ramp(-14, 12, p.z);
  if (shape_ == "straight") return top_ - p.y;
  // A rolled collar is the same edge, further up.
  if (shape_ == "high") return 1012 + deep_ + .12f * p.z - p.y;
  if (shape_ == "heart")
    return 926 + deep_ + 17 * std::sin(glm::clamp(beside / 86, 0.f, 1.f) * 2.6f) * front + (1 - front) * 4 -
           p.y;
  if (shape_ == "shoulder") return 936 + deep_ - .05f * beside - p.y;
  if (shape_ == "strap") {
    float edge = 930 - deep_ * Bump(beside, 0, 30) * front - p.y, strap = 3.8f - std::abs(beside - 47);
    return Meet(edge, std::min(strap, p.y - 850), 5);
  }
  if (shape_ == "halter") {  // the front narrows towards the neck, the back is bare
    float side = p.y < 868 ? 99.f : glm::mix(66.f, 24.f, Ramp(872, 1012, p.y)) - beside;
    float bib = std::min(std::min(1032 - p.y, side), p.z + 6), band = std::min(1032 - p.y, p.y - 1019);
    return std::max(std::max(866 - p.y, bib), band);
  }
  if (shape_ == "bib") {  // dungarees: a panel in front, straps over the shoulders
    float panel = std::min(924 - p.y, glm::mix(72.f, 44.f, Ramp(820, 900, p.y)) - beside);
    const float strap = std::min(6.5f - std::abs(beside - 44), 1008 - p.y);  // not up her neck
    return std::max(std::max(glm::mix(822 - p.y, panel, front), 822 - p.y), strap);
  }
  if (shape_ == "v") {
    float slope = 1.9f + deep_ * .012f;
    return glm::mix(-(p.y - 985 - .1f * beside),
                    -(p.y - (955 - deep_) - beside * slope) / std::sqrt(1 + slope * slope), front);
  }
  float high = 34 + deep_ * front;
  vec2 q(p.x / wide_, (p.y - 1001) / high);
  return (glm::length(q) - 1) * std::min(wide_, high) - std::max(0.f, p.y - 1001);
}

float Neckline::Below(vec3 p, float armhole, bool puffSleeves) const {
  float below = Line(p);
  bool offShoulder = shape_ == "heart" && puffSleeves;
  if (offShoulder && std::abs(p.x) > 60) {  // the sleeves start below the shoulder
    vec3 away = Mirrored(p) - Joint::shoulder;
    below = std::max(below, std::min(AlongArm(p) - 7 - .35f * (away.x * .8f + away.y * .6f), 20 - armhole));
  }
  return below;
}
