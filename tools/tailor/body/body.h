// The body as one smooth solid. `full` widens it from slender (0) to full (1).
#pragma once
#include "game/characters/figure/bones.h"
#include "tools/tailor/table/field.h"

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

inline vec3 ToVec3(Vector3 v) { return {v.x, v.y, v.z}; }
namespace Joint {
inline const vec3 shoulder = ToVec3(BindPlace::shoulder), armDirection = ToVec3(BindPlace::armDirection),
                  hip = ToVec3(BindPlace::hip), knee = ToVec3(BindPlace::knee),
                  ankle = ToVec3(BindPlace::ankle), toes = ToVec3(BindPlace::toes),
                  elbow = ToVec3(BindPlace::elbow), wrist = ToVec3(BindPlace::wrist);
}  // namespace Joint
constexpr float waistHeight = 806;

inline vec3 Mirrored(vec3 p) { return {std::abs(p.x), p.y, p.z}; }  // both sides alike
