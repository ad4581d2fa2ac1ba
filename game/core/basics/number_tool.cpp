/*
 * Compares, wraps and counts numbers, keeping no state between calls.
 */
#include "game/core/basics/number_tool.h"

#include <cmath>
#include <limits>

bool MathUtil::Approximately(float a, float b, float errorRange) { return std::abs(a - b) <= errorRange; }

float MathUtil::WrapAngle(float degrees) {
  if (!std::isfinite(degrees) || std::abs(degrees) <= 180) return degrees;
  // fmod keeps the sign and leaves less than a full turn, so one turn more or less is enough: 270
  // becomes -90, 540 becomes 180.
  const float rest = std::fmod(degrees, 360.0f);
  if (rest > 180) return rest - 360;
  if (rest < -180) return rest + 360;
  return rest;
}

void IntUtil::CountUp(int& count) {
  if (count < std::numeric_limits<int>::max()) ++count;
}

int IntUtil::GetSaleInt(float discount) {
  return static_cast<int>(std::nearbyint((1 - discount) * 100));  // halves go to the even neighbour
}
