// How flesh and cloth follow the bones.
#pragma once
#include "game/characters/figure/bones.h"
#include "tools/tailor/table/surface.h"

// A gown is a skirt with sleeves. Trousers don't turn with her feet.
enum class Hang { Flesh, Trousers, Skirt, Gown, Locks, Cape };
// Bones and weights of a vertex by its place. `wide` is 0 for a narrow skirt, 1 for one that swings freely.
void Bind(SurfaceVertex& vertex, Hang hang, float wide = 1);
// As the point of a triangle that has these shares of its corners.
void BindBetween(SurfaceVertex& vertex, const std::array<const SurfaceVertex*, 3>& corners, vec3 shares);
void BindTo(SurfaceVertex& vertex, int bone);
