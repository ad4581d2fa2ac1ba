#include "tools/tailor/body/skeleton.h"

#include <algorithm>

#include "tools/tailor/body/body.h"

namespace {

using Weights = float[BoneCount];

int OnSide(int bone, bool right) { return right ? bone + toRight : bone; }

void WeighTrunk(Weights& weights, vec3 p, Hang hang, float share) {
  float above[] = {1, Ramp(670, 745, p.y), Ramp(800, 890, p.y), Ramp(988, 1022, p.y), Ramp(1026, 1062, p.y),
                   0};
  if (hang == Hang::Locks) {
    above[3] = Ramp(940, 1010, p.y);
    above[4] = Ramp(960, 1080, p.y);
  }
  for (int bone = Hips; bone <= Head; ++bone) weights[bone] = above[bone] * (1 - above[bone + 1]) * share;
  if (hang == Hang::Locks) return;
  float clavicle = Ramp(22, 72, std::abs(p.x)) * Ramp(900, 955, p.y) * weights[Chest] * .8f;
  weights[Chest] -= clavicle;
  weights[OnSide(ClavicleL, p.x < 0)] += clavicle;
}

void WeighArm(Weights& weights, vec3 p, float share) {
  bool right = p.x < 0;
  float along = AlongArm(p), forearm = Ramp(122, 178, along), hand = Ramp(262, 304, along);
  float beyond = along - 288,
        across = p.z - Joint::wrist.z;  // in the hand: from the wrist, towards the thumb
  float thumb = Ramp(8, 13, across - .28f * (beyond - 8)) * Ramp(8, 22, beyond);
  float fingers = Ramp(38, 52, beyond) * (1 - thumb), tips = Ramp(62, 74, beyond);
  float thumbTip = Ramp(32, 42, beyond), spread = 1 + .006f * (beyond - 44);
  // Where fingers part, each follows its own bone, or a curled one would pull at its neighbour.
  // Two raised fingers are the index and the middle one: the ring finger goes with the little one.
  const float web = glm::mix(1.5f, .3f, Ramp(44, 62, beyond)), side = across / spread;
  float index = Ramp(9.4f - web, 9.4f + web, side), little = Ramp(web, -web, side);
  weights[OnSide(ArmL, right)] = share * (1 - forearm);
  weights[OnSide(ForearmL, right)] = share * forearm * (1 - hand);
  weights[OnSide(HandL, right)] = share * hand * (1 - fingers) * (1 - thumb);
  const float of[] = {1 - index - little, index, little};
  for (int i = 0; i < 3; ++i) {
    weights[OnSide(FingersL + 2 * i, right)] = share * hand * fingers * of[i] * (1 - tips);
    weights[OnSide(FingerTipsL + 2 * i, right)] = share * hand * fingers * of[i] * tips;
  }
  weights[OnSide(ThumbL, right)] = share * hand * thumb * (1 - thumbTip);
  weights[OnSide(ThumbTipL, right)] = share * hand * thumb * thumbTip;
}

void WeighLegs(Weights& weights, vec3 p, Hang hang, float wide) {
  float hips = weights[Hips];
  if (hips <= 0 || p.y > 690) return;
  bool skirt = hang == Hang::Skirt || hang == Hang::Gown;
  float beside = std::abs(p.x);
  // Down from the thighs a narrow skirt is pushed by her legs; it need not follow them by itself.
  float leg = skirt ? glm::mix(glm::mix(1.f, .45f, Ramp(540, 430, p.y)), .85f, wide) *
                          Ramp(680, glm::mix(560.f, 470.f, wide), p.y)
                    : Ramp(692, 545, p.y - .25f * (beside - 40));
  float between = glm::mix(glm::mix(11.f, 40.f, Ramp(540, 430, p.y)), 70.f, wide);
  float right = skirt ? Ramp(between, -between, p.x) : p.x < 0 ? 1.f : 0.f;
  float shin = Ramp(436, 364, p.y);
  if (skirt) shin = .6f * glm::mix(shin, Ramp(440, 350, p.y), wide);  // from a bent knee it hangs down
  float foot = skirt || hang == Hang::Trousers ? 0 : Ramp(136, 108, p.y - .3f * p.z),
        toes = foot * Ramp(52, 66, p.z);
  // Cloth follows the legs the less the further it hangs from them.
  if (skirt) leg *= glm::mix(1.f, .35f, Ramp(8, 40, Legs(p, 0)) * Ramp(0, .2f, wide));
  weights[Hips] = hips * (1 - leg);
  for (bool side : {false, true}) {
    float share = hips * leg * (side ? right : 1 - right);
    weights[OnSide(ThighL, side)] += share * (1 - shin);
    weights[OnSide(ShinL, side)] += share * shin * (1 - foot);
    weights[OnSide(FootL, side)] += share * shin * foot * (1 - toes);
    weights[OnSide(ToesL, side)] += share * shin * toes;
  }
}

// The four heaviest.
void Keep(const Weights& given, SurfaceVertex& vertex) {
  Weights weights;
  std::copy(given, given + BoneCount, weights);
  int order[BoneCount];
  for (int i = 0; i < BoneCount; ++i) order[i] = i;
  std::partial_sort(order, order + 5, order + BoneCount,
                    [&](int a, int b) { return weights[a] > weights[b]; });
  // A fifth bone has no place. It fades out instead of falling off, or cloth between two legs would be torn.
  const float fifth = std::min(weights[order[4]], weights[order[0]] * .9f);
  float sum = 0;
  for (int i = 0; i < 4; ++i) {
    weights[order[i]] = std::max(0.f, weights[order[i]] - fifth);
    sum += weights[order[i]];
  }
  int left = 255;
  for (int i = 3; i >= 0; --i) {
    vertex.bone[i] = uint8_t(order[i]);
    vertex.weight[i] = uint8_t(i == 0 ? left : std::lround(weights[order[i]] / sum * 255));
    left -= vertex.weight[i];
  }
}

}  // namespace

void Bind(SurfaceVertex& vertex, Hang hang, float wide) {
  vec3 p = vertex.position;
  Weights weights = {};
  float arm = 0, armpit = 0;
  if (hang == Hang::Flesh || hang == Hang::Gown) {
    const float along = Ramp(-24, 30, AlongArm(p)), beyond = ArmLine()(Mirrored(p)) - Torso(p, 0);
    const float low = Ramp(945, 905, p.y), sleeve = Ramp(-4, -26, beyond);
    armpit = along * low * Ramp(9, -4, beyond) * (1 - sleeve);
    arm = along * glm::mix(Ramp(5, -13, beyond), sleeve, low);
  }
  if (hang == Hang::Gown) arm *= Ramp(312, 292, AlongArm(p));  // a wide hem comes near the hands
  WeighTrunk(weights, p, hang, 1 - arm - armpit);
  if (arm > 0) WeighArm(weights, p, arm);
  weights[OnSide(ArmpitL, p.x < 0)] = armpit;
  if (hang == Hang::Cape) {  // it lies on the upper arms from the shoulder out, and hangs down beyond
    constexpr float shoulder = 80;
    const float beside = glm::clamp((std::abs(p.x) - shoulder) / (BindPlace::elbow.x - shoulder), 0.f, 1.f);
    const float rests = glm::mix(beside, std::sqrt(beside), Ramp(0, 60, p.z));  // the front lies on forearms
    for (float& weight : weights) weight *= 1 - rests;
    weights[OnSide(CapeL, p.x < 0)] += rests;
  }
  if (hang != Hang::Locks) WeighLegs(weights, p, hang, wide);

  Keep(weights, vertex);
}

void BindBetween(SurfaceVertex& vertex, const std::array<const SurfaceVertex*, 3>& corners, vec3 shares) {
  Weights weights = {};
  for (int i = 0; i < 3; ++i)
    for (int k = 0; k < 4; ++k)
      weights[corners[size_t(i)]->bone[k]] += shares[i] * float(corners[size_t(i)]->weight[k]);
  Keep(weights, vertex);
}

void BindTo(SurfaceVertex& vertex, int bone) {
  for (int i = 0; i < 4; ++i) {
    vertex.bone[i] = i == 0 ? uint8_t(bone) : 0;
    vertex.weight[i] = i == 0 ? 255 : 0;
  }
}
