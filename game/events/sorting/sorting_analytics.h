// What analytics learn of the sorting table: what a move costs, three that were put away, each box, and how long she stayed.
#pragma once
#include "game/items/rewards/reward_module.h"

struct SortingAnalytics {
  static std::string LocationOf(int stage);
  static void SendMove(int place, int spools);  // to this place
  static void SendMatch(int place, int things, int tidied);
  static void SendBox(int stage, const RewardList& rewards);
  static void SendExit(int stage, float seconds);
};
