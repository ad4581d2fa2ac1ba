/*
 * Shapes the progress of a movement: Eased picks a family and a direction from the enumeration's
 * order, and derives the out and in-out forms from the In curve alone.
 */
#include "engine/motion/ease.h"

#include <cmath>

static float In(int family, float t) {
  constexpr float overshoot = 1.70158f;
  switch (family) {
    case 0:
      return 1 - std::cos(t * 1.57079633f);
    case 1:
      return t * t;
    case 2:
      return t * t * t;
    case 3:
      return t * t * t * t;
    default:
      return t * t * ((overshoot + 1) * t - overshoot);
  }
}

float Eased(Ease ease, float t) {
  if (t <= 0) return 0;
  if (t >= 1) return 1;
  const int index = static_cast<int>(ease) - 1;  // the families follow one another as in, out, in-out
  // QuadOut is 5, so index 4 gives family 1, direction 1: t 0.5 becomes 1 - 0.25 = 0.75.
  if (index < 0) return t;
  const int family = index / 3;
  switch (index % 3) {
    case 0:
      return In(family, t);
    case 1:
      return 1 - In(family, 1 - t);
    default:
      return t < 0.5f ? In(family, 2 * t) / 2 : 1 - In(family, 2 - 2 * t) / 2;
  }
}
