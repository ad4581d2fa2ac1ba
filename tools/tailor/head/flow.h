// The way that strands take over the head and down, for every direction around it. Locks are cut out of it.
#pragma once
#include "tools/tailor/head/head.h"

constexpr float pi = 3.14159265f;
const vec3 skullRadius(83, 96, 81);
float Noise(int i);  // -1 to 1, the same for every build

class Flow {
 public:
  static Flow Falling(const Words& words);  // from a parting down; with gather= to a tie on each side
  static Flow Tied(const Words& words,
                   vec3 knot);             // back from the hairline to a knot; crop= from the crown out
  static Flow Fringe(const Words& words);  // short hair over the forehead

  // `share` goes around her from the right edge of the face over the back, `way` along a strand: both 0 to 1.
  vec3 operator()(float share, float way) const;
  vec3 Up(float share, float way) const;  // away from the head
  float Length(float share) const;
  // A place across a lock that reaches between two shares: at the face its edge is that of all hair, not folded under.
  float Within(float from, float to, float across) const;
  // Strands on both sides of a parting at the back don't mix.
  float Kept(float share, float centre) const;

 private:
  static constexpr int around = 121, along = 49;
  Flow() : at_(size_t(around * along)), length_(around) {}
  vec3& At(int i, int k) { return at_[size_t(i * along + k)]; }
  const vec3& At(int i, int k) const { return at_[size_t(i * along + k)]; }
  void Comb(int times);  // no kinks, and nothing inside of her
  bool IsInFront(int i) const;
  void Trim();  // no ends that lie on her shoulders

  bool closed_ = false, gathered_ = false;
  std::vector<vec3> at_;
  std::vector<float> length_;
};
