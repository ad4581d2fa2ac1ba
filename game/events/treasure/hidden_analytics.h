// What analytics learn of the hidden treasure: each sweep, each find, each box. Boards and fields count from 1.
#pragma once
#include "game/events/treasure/hidden_board.h"
#include "game/items/rewards/reward_module.h"

struct HiddenAnalytics {
  static std::string LocationOf(int stage), BoxOf(int stage);
  static void SendSweep(int stage, HiddenField field, int brushes);
  static void SendFind(int stage, HiddenField field, const HiddenThing& thing);
  static void SendBox(int stage, const RewardList& rewards);
};
