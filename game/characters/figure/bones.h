// The bones that all models of the figure share. Here, as in model files, lengths are drawing units (she is 1300
// high), her left is +x and she looks along +z: a right-handed room. `InScene` leads from it to the engine's space.
#pragma once
#include "engine/draw/mesh.h"

enum Bone {
  Hips,
  Spine,
  Chest,
  Neck,
  Head,
  Hair,
  Hem,  // of long clothes: hangs from the hips, straight down
  ClavicleL,
  ArmL,
  ForearmL,
  HandL,
  FingersL,  // the middle one; the ring finger bends with the little one
  FingerTipsL,
  IndexL,
  IndexTipL,
  LittleL,
  LittleTipL,
  ThumbL,
  ThumbTipL,
  BagL,  // hangs from the hand, straight down
  ThighL,
  ShinL,
  FootL,
  ToesL,
  ArmpitL,  // halfway between trunk and arm: what joins them would swing out beside a raised arm
  CapeL,    // at the elbow: what lies over her arm hangs from there, straight down
  ClavicleR,
  ArmR,
  ForearmR,
  HandR,
  FingersR,
  FingerTipsR,
  IndexR,
  IndexTipR,
  LittleR,
  LittleTipR,
  ThumbR,
  ThumbTipR,
  BagR,
  ThighR,
  ShinR,
  FootR,
  ToesR,
  ArmpitR,
  CapeR,
  BoneCount
};
constexpr int toRight = ClavicleR - ClavicleL;

namespace BindPlace {  // of her left side in the bind pose; mirror x for the right one
inline constexpr Vector3 shoulder(77, 960, -8), armDirection(.6f, -.8f, 0), hip(41, 632, 0), knee(41, 400, 3),
    ankle(45, 112, -12), toes(48, 14, 56), elbow(77 + 90, 960 - 120, -8),
    wrist(77 + 172.8f, 960 - 230.4f, -8), armpit(88, 893, -8);
}  // namespace BindPlace

struct BoneInfo {
  const char* name;
  int parent;  // always before its children; -1 for the root
  Vector3 position;
};
const BoneInfo& BoneAt(int bone);
int FindBone(std::string_view name);  // -1 when there is none

// Where every bone is and how it is turned, in her room.
struct FigurePose {
  std::array<Vector3, BoneCount> at;
  std::array<Quaternion, BoneCount> turn;

  FigurePose();                                   // the bind pose
  Vector3 Follow(int bone, Vector3 point) const;  // where a point of the bind pose has gone with that bone
  void Turn(int bone, Quaternion to);             // parents first: it stands where its parent leads it
  void FollowArms();                              // armpits and capes, when arms and shoulders have turned
  std::vector<BonePose> InScene() const;          // metres, in the engine's space
};
