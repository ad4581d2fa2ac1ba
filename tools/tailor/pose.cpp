#include "pose.h"

#include <stdexcept>

#include "body.h"

namespace {

const vec3 X(1, 0, 0), Y(0, 1, 0), Z(0, 0, 1);
constexpr float heelAnkle = 112, footSlope = 33.7f;  // degrees the foot of the bind pose stands up

quat Around(vec3 axis, float degrees) { return glm::angleAxis(glm::radians(degrees), glm::normalize(axis)); }

quat FromTo(vec3 from, vec3 to) {
  from = glm::normalize(from);
  to = glm::normalize(to);
  vec3 axis = glm::cross(from, to);
  return glm::normalize(quat(1 + glm::dot(from, to), axis.x, axis.y, axis.z));
}

struct Placed {
  std::array<quat, BoneCount> turn;
  std::array<vec3, BoneCount> at;
};

Placed Place(const Pose& pose) {
  Placed placed;
  for (int bone = 0; bone < BoneCount; ++bone) {  // parents come first
    BoneInfo info = BoneAt(bone);
    auto i = size_t(bone);
    if (info.parent < 0) {
      placed.turn[i] = pose.turn[i];
      placed.at[i] = info.position + pose.move;
      continue;
    }
    quat parent = placed.turn[size_t(info.parent)];
    placed.turn[i] = pose.free[i] ? pose.turn[i] : parent * pose.turn[i];
    placed.at[i] = placed.at[size_t(info.parent)] + parent * (info.position - BoneAt(info.parent).position);
  }
  return placed;
}

void Free(Pose& pose, int bone, quat turn) {
  pose.turn[size_t(bone)] = turn;
  pose.free[size_t(bone)] = true;
}

// Two bones reach for a goal; `pole` says where elbow or knee goes.
void Reach(Pose& pose, int first, vec3 goal, vec3 pole) {
  vec3 from = Place(pose).at[size_t(first)];
  vec3 upper = BoneAt(first + 1).position - BoneAt(first).position;
  vec3 lower = BoneAt(first + 2).position - BoneAt(first + 1).position;
  float a = glm::length(upper), b = glm::length(lower);
  float distance = glm::clamp(glm::distance(goal, from), std::abs(a - b) + 2, a + b - .5f);
  vec3 way = glm::normalize(goal - from);
  float along = (a * a - b * b + distance * distance) / (2 * distance);
  float beside = std::sqrt(std::max(0.f, a * a - along * along));
  vec3 middle = from + way * along + glm::normalize(pole - way * glm::dot(pole, way)) * beside;
  quat turn = FromTo(upper, middle - from);
  Free(pose, first, turn);
  Free(pose, first + 1, FromTo(turn * lower, from + way * distance - middle) * turn);
}

class Director {
 public:
  Director(Pose& pose, float heel) : pose_(pose), heel_(heel) {}

  void Turn(int bone, vec3 axis, float degrees) {
    pose_.turn[size_t(bone)] = Around(axis, degrees) * pose_.turn[size_t(bone)];
  }
  void Relax(bool right, float out, float forward) {
    float side = right ? -1 : 1;
    Reach(pose_, right ? ArmR : ArmL, {side * (out + 77), 680 + drop_, forward}, {side * .4f, 0, -1});
    Turn(right ? FingersR : FingersL, Z, -side * 14);
  }
  void HandOnHip(bool right) {
    float side = right ? -1 : 1;
    Reach(pose_, right ? ArmR : ArmL, {side * 99, 782 + drop_, 14}, {side, .1f, -.75f});
    Free(pose_, right ? HandR : HandL, FromTo(vec3(side * .6f, -.8f, 0), vec3(-side * .50f, -.52f, .70f)));
    Turn(right ? FingersR : FingersL, Z, -side * 18);
  }
  // `at` is the ankle's place in heels; lower heels set it down and turn the foot flat.
  void Foot(bool right, vec3 at, vec3 pole, float raised = 0) {
    at.y -= (heelAnkle - flatAnkle) * (1 - heel_);
    Reach(pose_, right ? ThighR : ThighL, at, pole);
    float flat = -footSlope * (1 - heel_);
    quat outwards = Around(Y, right ? -7.f : 7.f);
    Free(pose_, right ? FootR : FootL, outwards * Around(X, flat + raised));
    Free(pose_, right ? ToesR : ToesL, outwards * Around(X, raised * .3f));
  }
  void Settle(vec3 move) {
    drop_ = move.y - (heelAnkle - flatAnkle) * (1 - heel_);
    pose_.move = {move.x, drop_, move.z};
  }

 private:
  Pose& pose_;
  float heel_, drop_ = 0;
};

}  // namespace

Palette PaletteOf(const Pose& pose) {
  Placed placed = Place(pose);
  Palette palette;
  for (int bone = 0; bone < BoneCount; ++bone) {
    quat turn = placed.turn[size_t(bone)];
    vec3 move = placed.at[size_t(bone)] - turn * BoneAt(bone).position;
    quat dual = quat(0, move.x, move.y, move.z) * turn * .5f;
    palette[size_t(bone)] = {{turn.x, turn.y, turn.z, turn.w}, {dual.x, dual.y, dual.z, dual.w}};
  }
  return palette;
}

static void Blend(const Palette& palette, const SurfaceVertex& vertex, quat& turn, vec3& move) {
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
  turn = quat(real.w, real.x, real.y, real.z);
  move = 2.f * (real.w * vec3(dual) - dual.w * vec3(real) + glm::cross(vec3(real), vec3(dual)));
}

void Bend(const Palette& palette, SurfaceVertex& vertex) {
  quat turn;
  vec3 move;
  Blend(palette, vertex, turn, move);
  vertex.position = turn * vertex.position + move;
  vertex.normal = turn * vertex.normal;
}

void Unbend(const Palette& palette, SurfaceVertex& vertex) {
  quat turn;
  vec3 move;
  Blend(palette, vertex, turn, move);
  vertex.position = glm::conjugate(turn) * (vertex.position - move);
  vertex.normal = glm::conjugate(turn) * vertex.normal;
}

Pose Standing(const std::string& name, float heel) {
  Pose pose;
  Director she(pose, heel);
  if (name == "look") {
    she.Settle({4, -2, 0});
    she.Turn(Hips, Z, -2);
    she.Turn(Spine, Z, 2.5f);
    she.Turn(Head, Z, 3);
    she.Foot(false, {50, 112, -12}, Z);
    she.Foot(true, {-46, 112, -6}, Z);
    she.HandOnHip(true);
    she.Relax(false, 56, 10);
  } else if (name == "hips") {
    she.Settle({-12, -3, 0});
    she.Turn(Hips, Z, 4);
    she.Turn(Spine, Z, -5);
    she.Turn(Chest, Z, -1);
    she.Turn(Head, Z, -4);
    she.Foot(false, {74, 112, 14}, vec3(.3f, 0, 1));
    she.Foot(true, {-40, 112, -12}, Z);
    she.HandOnHip(false);
    she.HandOnHip(true);
  } else if (name == "walk") {
    she.Settle({0, -8, 0});
    she.Turn(Hips, Y, -7);
    she.Turn(Spine, Y, 9);
    she.Turn(Head, Y, -4);
    she.Foot(false, {22, 114, 95}, Z);
    she.Foot(true, {-26, 140, -105}, Z, 24);
    she.Relax(false, 50, -75);
    she.Relax(true, 44, 85);
  } else if (name == "wave") {
    she.Settle({-5, -3, 0});
    she.Turn(Hips, Z, 3);
    she.Turn(Spine, Z, -3);
    she.Turn(Head, Z, -5);
    she.Foot(false, {58, 112, 8}, Z);
    she.Foot(true, {-42, 112, -10}, Z);
    she.Turn(ClavicleL, Z, 16);
    Reach(pose, ArmL, {196, 1160 + pose.move.y, 30}, {1, -.4f, -.2f});
    vec3 arm = Joint::armDirection;
    Free(pose, HandL, FromTo(arm, vec3(.12f, 1, .05f)) * Around(arm, 55));
    pose.turn[ForearmL] = pose.turn[ForearmL] * Around(arm, 30);
    she.HandOnHip(true);
  } else {
    throw std::runtime_error("unknown pose " + name);
  }
  return pose;
}

Pose OnHanger() {
  Pose pose;
  pose.turn[ArmL] = Around(Z, -15);
  pose.turn[ArmR] = Around(Z, 15);
  return pose;
}

Pose FlatFeet() {
  Pose pose;
  for (int side : {0, toRight}) {
    Free(pose, FootL + side, Around(X, -footSlope));
    Free(pose, ToesL + side, quat(1, 0, 0, 0));
  }
  return pose;
}
