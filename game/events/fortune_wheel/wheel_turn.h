// WheelTurn: what a turn of the fortune wheel has brought. It is drawn, paid and hers before the wheel begins to move, so the
// game may end at any moment of it.
//
//   if (const std::optional<WheelTurn> turn = WheelTurn::ForTokens()) co_await wheel->Turn(turn->field, 4);
#pragma once
#include <optional>
#include <string>

#include "game/items/rewards/reward_module.h"

struct WheelTurn {
  int field = 0;  // in the order of the wheel
  RewardList rewards;

  static inline int fieldForDebugging = -1;  // the next ones stop there; below 0: where chance will have it

  static int Cost();                            // in tokens
  static std::optional<WheelTurn> ForTokens();  // none, and nothing changes, when she can't pay
  static std::optional<WheelTurn> Golden();     // she has paid already
};
