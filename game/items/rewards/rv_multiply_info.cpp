/*
 * Multiplies an amount by the coefficient, if there is one.
 */
#include "game/items/rewards/rv_multiply_info.h"

#include <cmath>

#include "engine/base/math.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(RvMultiplyConfig)

int RvMultiplyConfig::Of(int count) const {
  // A coefficient of 1.5 makes 3 into 4.5 and so 5; one of 0 leaves it at 3.
  return coefficient > 0
             ? ClampToInt32(static_cast<std::int64_t>(std::ceil(coefficient * static_cast<float>(count))))
             : count;
}
