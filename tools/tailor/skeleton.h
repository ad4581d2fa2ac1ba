// The bones that all models share, and how flesh and cloth follow them.
#pragma once
#include "surface.h"

enum Bone {
  Hips,
  Spine,
  Chest,
  Neck,
  Head,
  Hair,
  ClavicleL,
  ArmL,
  ForearmL,
  HandL,
  FingersL,
  ThumbL,
  ThighL,
  ShinL,
  FootL,
  ToesL,
  ClavicleR,
  ArmR,
  ForearmR,
  HandR,
  FingersR,
  ThumbR,
  ThighR,
  ShinR,
  FootR,
  ToesR,
  BoneCount
};
constexpr int toRight = ClavicleR - ClavicleL;

struct BoneInfo {
  const char* name;
  int parent;  // always before its children; -1 for the root
  vec3 position;
};
BoneInfo BoneAt(int bone);

enum class Hang { Flesh, Skirt, Gown, Locks, Cape };  // a gown is a skirt with sleeves
// Bones and weights of a vertex by its place. `wide` is 0 for a narrow skirt, 1 for one that swings freely.
void Bind(SurfaceVertex& vertex, Hang hang, float wide = 1);
void BindTo(SurfaceVertex& vertex, int bone);
