// A cubic curve through space, walked at constant speed, such as the flight of a coin.
#pragma once
#include "engine/base/math.h"

struct BezierPath {
  Vector3 start, startControl, endControl, end;
  Vector3 At(float t) const;
  float Length() const;
  Vector3 AtDistance(float fraction) const;  // 0 to 1 of the length
};
