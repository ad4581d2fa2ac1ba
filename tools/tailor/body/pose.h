// What a shader needs to bend the figure, and the poses in which clothes are made and shown without her.
#pragma once
#include <array>
#include <glm/gtc/quaternion.hpp>

#include "tools/tailor/body/skeleton.h"

struct DualQuaternion {
  vec4 real, dual;
};
using Palette = std::array<DualQuaternion, BoneCount>;
Palette PaletteOf(const FigurePose& pose);
// What the shader does to a vertex, and its reverse: where a vertex must lie to end up where it is now.
void Bend(const Palette& palette, SurfaceVertex& vertex);
void Unbend(const Palette& palette, SurfaceVertex& vertex);

FigurePose OnHanger();  // arms lowered, for icons
// How far a vertex goes in a stride with raised arms: thinned out with it, a mesh keeps what it needs to bend.
vec3 MovedBy(const SurfaceVertex& vertex);
// The feet of the bind pose, set flat: shoes without heels are made in this room.
FigurePose FlatFeet();
constexpr float flatAnkle = 52;  // height of the ankle over the floor on flat feet; 112 in heels
