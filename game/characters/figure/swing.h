// What hangs loosely lags behind her: a damped spring, pushed by her hips. Skirts and hair follow it as far as each
// vertex is loose, and fly out when she spins.
#pragma once
#include "engine/base/math.h"

class Swing {
 public:
  // `hips` in metres, where they are in the room; `turned` is how far she has turned, in degrees.
  void Step(Vector3 hips, float turned, float seconds);
  void Rest();          // at once, as after she was put somewhere else
  Vector4 Lag() const;  // x, up and z in metres, and around her in radians

 private:
  void StepOnce(Vector3 hips, float turned, float seconds);

  Vector4 at_, speed_;
  Vector3 hips_, hipSpeed_;
  float turned_ = 0, spin_ = 0, fly_ = 0;
  bool isMoving_ = false;
};
