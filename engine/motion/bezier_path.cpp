/*
 * Walks a cubic curve by distance instead of by t, measuring it as 32 straight chords, so points
 * at equal fractions lie nearly equally far apart.
 */
#include "engine/motion/bezier_path.h"

constexpr int pathSteps = 32;

Vector3 BezierPath::At(float t) const {
  const float u = 1 - t;
  return start * (u * u * u) + startControl * (3 * u * u * t) + endControl * (3 * u * t * t) +
         end * (t * t * t);
}

float BezierPath::Length() const {
  float length = 0;
  for (int i = 1; i <= pathSteps; ++i)
    length += ::Length(At(float(i) / pathSteps) - At(float(i - 1) / pathSteps));
  return length;
}

Vector3 BezierPath::AtDistance(float fraction) const {
  if (fraction <= 0) return start;
  if (fraction >= 1) return end;
  float left = Length() * fraction;
  for (int i = 1; i <= pathSteps; ++i) {
    const float step = ::Length(At(float(i) / pathSteps) - At(float(i - 1) / pathSteps));
    // With five chords used up and half of the sixth left, t is 5.5 / 32. A chord without length
    // would divide by zero, so its start is taken.
    if (left <= step) return At((float(i - 1) + (step > 0 ? left / step : 0)) / pathSteps);
    left -= step;
  }
  return end;
}
