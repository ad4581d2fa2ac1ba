#include "tools/tailor/body/pose.h"

static glm::quat ToQuat(Quaternion q) { return {q.w, q.x, q.y, q.z}; }
static vec3 ToVec3(Vector3 v) { return {v.x, v.y, v.z}; }

Palette PaletteOf(const FigurePose& pose) {
  Palette palette;
  for (size_t bone = 0; bone < BoneCount; ++bone) {
    glm::quat turn = ToQuat(pose.turn[bone]);
    vec3 move = ToVec3(pose.at[bone]) - turn * ToVec3(BoneAt(int(bone)).position);
    glm::quat dual = glm::quat(0, move.x, move.y, move.z) * turn * .5f;
    palette[bone] = {{turn.x, turn.y, turn.z, turn.w}, {dual.x, dual.y, dual.z, dual.w}};
  }
  return palette;
}

static void Blend(const Palette& palette, const SurfaceVertex& vertex, glm::quat& turn, vec3& move) {
  vec4 real(0), dual(0), first = palette[vertex.bone[0]].real;
  for (int i = 0; i < 4; ++i) {
    const DualQuaternion& bone = palette[vertex.bone[i]];
    float weight = float(vertex.weight[i]) / 255 * (glm::dot(first, bone.real) < 0 ? -1.f : 1.f);
    real += bone.real * weight;
    dual += bone.dual * weight;
  }
  float length = glm::length(real);
  real /= length;
  dual /= length;
  turn = glm::quat(real.w, real.x, real.y, real.z);
  move = 2.f * (real.w * vec3(dual) - dual.w * vec3(real) + glm::cross(vec3(real), vec3(dual)));
}

void Bend(const Palette& palette, SurfaceVertex& vertex) {
  glm::quat turn;
  vec3 move;
  Blend(palette, vertex, turn, move);
  vertex.position = turn * vertex.position + move;
  vertex.normal = turn * vertex.normal;
}

void Unbend(const Palette& palette, SurfaceVertex& vertex) {
  glm::quat turn;
  vec3 move;
  Blend(palette, vertex, turn, move);
  vertex.position = glm::conjugate(turn) * (vertex.position - move);
  vertex.normal = glm::conjugate(turn) * vertex.normal;
}

// The bone with all that hangs on it.
static void TurnBranch(FigurePose& pose, int first, Quaternion by) {
  pose.Turn(first, by);
  for (int bone = first + 1; bone < BoneCount; ++bone) {
    int above = BoneAt(bone).parent;
    while (above > first) above = BoneAt(above).parent;
    if (above == first) pose.Turn(bone, by);
  }
}

FigurePose OnHanger() {
  FigurePose pose;
  TurnBranch(pose, ArmL, Quaternion::AngleAxis(-15, {0, 0, 1}));
  TurnBranch(pose, ArmR, Quaternion::AngleAxis(15, {0, 0, 1}));
  pose.FollowArms();
  return pose;
}

// A stride with raised arms.
static FigurePose MidStride() {
  FigurePose pose;
  const Vector3 across(1, 0, 0), ahead(0, 0, 1);
  TurnBranch(pose, ThighL, Quaternion::AngleAxis(-22, across));
  TurnBranch(pose, ThighR, Quaternion::AngleAxis(18, across));
  TurnBranch(pose, ArmL, Quaternion::AngleAxis(70, ahead));
  TurnBranch(pose, ArmR, Quaternion::AngleAxis(-70, ahead));
  pose.FollowArms();
  return pose;
}

vec3 MovedBy(const SurfaceVertex& vertex) {
  static const Palette moving = PaletteOf(MidStride());
  SurfaceVertex moved = vertex;
  Bend(moving, moved);
  return moved.position - vertex.position;
}

FigurePose FlatFeet() {
  constexpr float footSlope = 33.7f;  // degrees the foot of the bind pose stands up
  FigurePose pose;
  for (int side : {0, toRight}) {
    pose.Turn(FootL + side, Quaternion::AngleAxis(-footSlope, {1, 0, 0}));
    pose.Turn(ToesL + side, {});
  }
  return pose;
}
