// Bends a cat: from a handful of numbers with names to all of its bones. Paws are told where to be, and the legs follow;
// the head keeps its own horizon whatever the body does.
#pragma once
#include <glm/gtc/quaternion.hpp>

#include "tools/pets/animal.h"

using glm::quat;

enum Channel {
  X,
  Y,
  Z,
  Tilt,
  Roll,
  Turn,  // of the hips, against standing; Tilt lifts the front
  Back,
  Twist,  // of the spine; Back arches it upwards
  Nod,
  Side,
  Cock,
  Reach,  // of the head: down, to its left, ear to the shoulder, forward
  Look,   // 1: head and eyes follow what it watches
  Lids,
  Joy,
  Brow,
  Pupil,  // of the eyes: closed, smiling from below, stern, wide
  Ears,
  EarL,
  EarR,
  Mouth,
  Tongue,  // ears laid back, together and alone; opened; out
  Tail,
  Curl,
  Sweep,
  Wag,    // up, rolled in, to its left, waving
  ForeL,  // paws: to its left, up, forward, against standing; bent
  ForeR = ForeL + 4,
  HindL = ForeR + 4,
  HindR = HindL + 4,
  ChannelCount = HindR + 4
};

struct Pose {
  std::array<float, ChannelCount> values{};
  float& operator[](int channel) { return values[size_t(channel)]; }
  float operator[](int channel) const { return values[size_t(channel)]; }
  void Read(const Words& words);  // what they say; the rest stays
};
Pose Mix(const Pose& a, const Pose& b, float share);

struct Moment {
  vec2 at{0};  // on the floor
  float heading = 0;
  Pose now, late;                                       // tail and ears come a little late
  vec3 watched{0, 200, 900}, watchedLate{0, 200, 900};  // seen from the animal; the eyes are there first
  float time = 0;
};

struct BonePlace {
  vec3 at{0};
  quat turn{1, 0, 0, 0};
};

class Rig {
 public:
  explicit Rig(const Animal& animal) : animal_(animal) {}
  std::vector<BonePlace> Bend(const Moment& moment) const;  // in the room

 private:
  void BendBody(std::vector<BonePlace>& bones, const Moment& moment) const;
  void BendLeg(std::vector<BonePlace>& bones, int leg, const Pose& now) const;
  void BendFace(std::vector<BonePlace>& bones, const Moment& moment) const;
  void BendTail(std::vector<BonePlace>& bones, const Moment& moment) const;
  void Hang(std::vector<BonePlace>& bones, int bone, quat turn) const;

  const Animal& animal_;
};
