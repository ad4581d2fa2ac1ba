// The stylist's levels: how much experience each takes, and what it brings. The table ends with two "default" rows: all
// further levels are equally long, and take turns with their rewards.
#pragma once
#include "game/core/tables/static_data.h"
#include "game/items/rewards/reward_config.h"

struct StylistXpConfig : GameStaticData {
  int level = 0;         // 0 in the default rows
  int cumulativeXp = 0;  // at which it is reached
  int eachLevelXp = 0;   // from there to the next
  RewardConfig rewardConfig;
  RECORD_OF(GameStaticData, level, cumulativeXp, eachLevelXp, rewardConfig)
};

struct StylistXpConfigJson {
  Dict<std::string, StylistXpConfig> stylistXpConfig;
  RECORD(stylistXpConfig)
};

namespace StylistLevels {
int LevelAt(int xp);
int XpOf(int level);                      // at which it begins
float Progress(int xp);                   // within its level, from 0 to below 1
const RewardConfig* RewardOf(int level);  // null when it brings nothing
}  // namespace StylistLevels
