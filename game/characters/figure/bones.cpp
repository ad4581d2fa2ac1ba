/*
 * Holds the shared skeleton at rest and computes where its bones go when a pose turns them. The
 * table is written for the middle and her left, and the right side is mirrored from it once. A
 * FigurePose starts at rest; then bones are turned from the root outwards, FollowArms places those
 * that depend on two others, and InScene converts the result. Turns are measured in her room, not
 * against the parent, so a later turn of a parent doesn't reach children already placed.
 */
#include "game/characters/figure/bones.h"

#include "game/characters/figure/blend.h"

// `along` runs down the arm, whose direction has length 1, and `across` towards her front:
// InHand(45, 0) is (249.8 + 27, 729.6 - 36, -8) = (276.8, 693.6, -8).
static Vector3 InHand(float along, float across) {
  return BindPlace::wrist + BindPlace::armDirection * along + Vector3(0, 0, across);
}

static std::array<BoneInfo, BoneCount> AllBones() {
  using namespace BindPlace;
  // Rows must stand in the order of the enum, as the index is the bone. These 26 reach up to
  // CapeL; the loop below fills the rest.
  std::array<BoneInfo, BoneCount> bones = {{{"Hips", -1, {0, 650, 0}},
                                            {"Spine", Hips, {0, 715, 0}},
                                            {"Chest", Spine, {0, 845, 0}},
                                            {"Neck", Chest, {0, 1000, -10}},
                                            {"Head", Neck, {0, 1050, -8}},
                                            {"Hair", Head, {0, 1150, 0}},
                                            {"Hem", Hips, {0, 680, 0}},
                                            {"ClavicleL", Chest, {22, 955, -5}},
                                            {"ArmL", ClavicleL, shoulder},
                                            {"ForearmL", ArmL, elbow},
                                            {"HandL", ForearmL, wrist},
                                            {"FingersL", HandL, InHand(45, 0)},
                                            {"FingerTipsL", FingersL, InHand(69, 0)},
                                            {"IndexL", HandL, InHand(44, 14)},
                                            {"IndexTipL", IndexL, InHand(68, 16)},
                                            {"LittleL", HandL, InHand(42, -14)},
                                            {"LittleTipL", LittleL, InHand(61, -17)},
                                            {"ThumbL", HandL, InHand(13, 10)},
                                            {"ThumbTipL", ThumbL, InHand(37, 24)},
                                            {"BagL", HandL, InHand(62, 0) + Vector3(6.4f, 4.8f, 0)},
                                            {"ThighL", Hips, hip},
                                            {"ShinL", ThighL, knee},
                                            {"FootL", ShinL, ankle},
                                            {"ToesL", FootL, toes},
                                            {"ArmpitL", ClavicleL, armpit},
                                            {"CapeL", ArmL, elbow}}};
  static const char* const rightNames[] = {"ClavicleR",   "ArmR",      "ForearmR",  "HandR",   "FingersR",
                                           "FingerTipsR", "IndexR",    "IndexTipR", "LittleR", "LittleTipR",
                                           "ThumbR",      "ThumbTipR", "BagR",      "ThighR",  "ShinR",
                                           "FootR",       "ToesR",     "ArmpitR",   "CapeR"};
  for (int bone = ClavicleR; bone < BoneCount; ++bone) {
    BoneInfo info = bones[std::size_t(bone - toRight)];
    info.name = rightNames[bone - ClavicleR];
    info.position.x = -info.position.x;
    // Parents in the middle serve both sides: ThighR keeps Hips, while HandR gets 9 + 19 = 28,
    // which is ForearmR.
    if (info.parent >= ClavicleL) info.parent += toRight;
    bones[std::size_t(bone)] = info;
  }
  return bones;
}

// The table is built at the first call. `bone` must lie between 0 and BoneCount - 1, so the -1 of
// FindBone or of the root's parent has to be caught before.
const BoneInfo& BoneAt(int bone) {
  static const std::array<BoneInfo, BoneCount> bones = AllBones();
  return bones[std::size_t(bone)];
}

int FindBone(std::string_view name) {
  for (int bone = 0; bone < BoneCount; ++bone)
    if (BoneAt(bone).name == name) return bone;
  return -1;
}

FigurePose::FigurePose() {
  for (int bone = 0; bone < BoneCount; ++bone) at[std::size_t(bone)] = BoneAt(bone).position;
}

// Takes the point's offset from the bone at rest, turns it, and adds it to where the bone is now.
Vector3 FigurePose::Follow(int bone, Vector3 point) const {
  const auto i = std::size_t(bone);
  return at[i] + turn[i] * (point - BoneAt(bone).position);
}

// `to` doesn't move the bone itself, only what follows it; its place comes from the parent. The
// hips have none and keep the place they have.
void FigurePose::Turn(int bone, Quaternion to) {
  turn[std::size_t(bone)] = to;
  if (BoneAt(bone).parent >= 0) at[std::size_t(bone)] = Follow(BoneAt(bone).parent, BoneAt(bone).position);
}

// Needs chest, clavicles and arms turned before. A cape takes its place from the arm but its turn
// from the chest, so it goes up with the elbow without tilting with the arm.
void FigurePose::FollowArms() {
  for (const int side : {0, toRight}) {
    const auto armpit = std::size_t(ArmpitL + side);
    const Vector3 rest = BoneAt(ArmpitL + side).position;
    at[armpit] = Mix(Follow(ClavicleL + side, rest), Follow(ArmL + side, rest), .5f);
    turn[armpit] = Slerp(turn[std::size_t(ClavicleL + side)], turn[std::size_t(ArmL + side)], .5f);
    Turn(CapeL + side, turn[Chest]);
  }
}

std::vector<BonePose> FigurePose::InScene() const {
  std::vector<BonePose> poses;
  poses.reserve(BoneCount);
  for (std::size_t i = 0; i < BoneCount; ++i) {
    const Vector3& p = at[i];
    const Quaternion& q = turn[i];
    // Mirroring x turns a right-handed room into a left-handed one. A rotation then keeps its x
    // part and flips y and z; place and turn must change together, or bones would bend the wrong
    // way.
    poses.push_back({Vector3(-p.x, p.y, p.z) * modelUnit, {q.x, -q.y, -q.z, q.w}});
  }
  return poses;
}
