// MissionExtras: what else the mission or battle that has just ended has brought her. Whoever gives it names it here, and the
// report of the mission takes it on.
#pragma once
#include <string>
#include <utility>

#include "game/core/analytics/game_analytics.h"

struct MissionExtras {
  static inline std::string name;  // "reward_dailyActivity"; empty: nothing
  static void Forget() { name.clear(); }
  static void AddTo(GameAnalytics::Parameters& report) {
    if (!name.empty()) report["mission_reward_extra"] = std::exchange(name, {});
  }
};
