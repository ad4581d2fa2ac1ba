// The body as one smooth solid. `full` widens it from slender (0) to full (1).
#pragma once
#include "field.h"

struct Section {  // the outline at a height: torso above, both legs together below; what cloth hangs on
  float halfWidth, halfDepth, middle;
};
Section SectionAt(float y, float full);

float Torso(vec3 p, float full);
float Arms(vec3 p, float full);
float Legs(vec3 p, float full);
float Body(vec3 p, float full);

const Tube& ArmLine();  // of her left side; mirror x for the right one
const Tube& LegLine();
float AlongArm(vec3 p);   // 0 at the shoulder, 150 elbow, 288 wrist
float AroundArm(vec3 p);  // angle, 0 on the outside, positive towards the front

namespace Joint {
inline const vec3 shoulder(77, 960, -8), armDirection(.6f, -.8f, 0), hip(41, 632, 0), knee(41, 400, 3),
    ankle(45, 112, -12), toes(48, 14, 56);
inline const vec3 elbow = shoulder + armDirection * 150.f, wrist = elbow + armDirection * 138.f;
}  // namespace Joint
constexpr float waistHeight = 806;

inline vec3 Mirrored(vec3 p) { return {std::abs(p.x), p.y, p.z}; }  // both sides alike
