// Mixing numbers and places beyond what the engine's clamped Lerp does.
#pragma once
#include <algorithm>

#include "engine/base/math.h"

constexpr float pi = 3.14159265f;

inline float Mix(float a, float b, float t) { return a + (b - a) * t; }
inline Vector3 Mix(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }

// 0 to 1 with soft ends; `from` may lie above `to`.
inline float Ramp(float from, float to, float x) {
  const float t = std::clamp((x - from) / (to - from), 0.f, 1.f);
  return t * t * (3 - 2 * t);
}
