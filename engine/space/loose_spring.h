// LooseSpring: a damped spring that lags behind what carries it, and flies out when that spins. See swing.h.
#pragma once
#include <span>

#include "engine/base/math.h"

class LooseSpring {
 public:
  struct Obstacle {  // a capsule; a sphere has no length
    Vector3 from, to;
    float radius;
  };
  // `place` of the carrier in metres; `turned` is to which side it faces, in degrees.
  void Step(Vector3 place, float turned, float seconds);
  // Whatever pushed the end into an obstacle, it comes out on the nearest side. `rest`: where it hangs without lag.
  void StayOut(Vector3 rest, std::span<const Obstacle> obstacles);
  void Rest();          // at once, as after the carrier was put somewhere else
  Vector4 Lag() const;  // x, up and z in metres, and around the carrier in radians

 private:
  void StepOnce(Vector3 place, float turned, float seconds);

  Vector4 at_, speed_;
  Vector3 place_, placeSpeed_;
  float turned_ = 0, spin_ = 0, fly_ = 0;
  bool isMoving_ = false;
};
