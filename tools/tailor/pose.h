// Poses of the figure, and what a shader needs to bend her: one dual quaternion for each bone.
#pragma once
#include <array>
#include <glm/gtc/quaternion.hpp>
#include <string>

#include "skeleton.h"

using glm::quat;

struct Pose {
  Pose() { turn.fill(quat(1, 0, 0, 0)); }

  std::array<quat, BoneCount> turn;  // against the parent, or in the room where `free` is set
  std::array<bool, BoneCount> free = {};
  vec3 move{0};  // of the hips
};

struct DualQuaternion {
  vec4 real, dual;
};
using Palette = std::array<DualQuaternion, BoneCount>;
Palette PaletteOf(const Pose& pose);
// What the shader does to a vertex, and its reverse: where a vertex must lie to end up where it is now.
void Bend(const Palette& palette, SurfaceVertex& vertex);
void Unbend(const Palette& palette, SurfaceVertex& vertex);

// `heel` is 1 in the high heels of the bind pose, 0 on flat feet.
Pose Standing(const std::string& name, float heel);  // look, hips, walk, wave
Pose OnHanger();                                     // arms lowered, for icons
// The feet of the bind pose, set flat: shoes without heels are made in this room.
Pose FlatFeet();
constexpr float flatAnkle = 52;  // height of the ankle over the floor on flat feet; 112 in heels
