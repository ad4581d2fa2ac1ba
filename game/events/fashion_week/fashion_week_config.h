// Fashion Week's tables: one row for each week, and the levels of its coat. Each level is a button; beside it wait a present for
// everybody and one for who has the pass.
#pragma once
#include <string>
#include <vector>

#include "game/events/currency_run.h"
#include "game/items/rewards/reward_config.h"

struct FashionWeekConfig : CurrencyEventConfig {
  int MissionStar1 = 0, MissionStar2 = 0, MissionStar3 = 0, MissionRepeat = 0, OOTDReward = 0;  // buttons
  RECORD_OF(CurrencyEventConfig, MissionStar1, MissionStar2, MissionStar3, MissionRepeat, OOTDReward)
};

struct FashionWeekRewardConfig : GameStaticData {
  std::string FashionWeekID;
  int Index = 0, ButtonAmount = 0;  // from 1, and how many buttons reach it
  RewardConfig FreeReward, PremiumReward;
  RECORD_OF(GameStaticData, FashionWeekID, Index, ButtonAmount, FreeReward, PremiumReward)
};

struct FashionWeekConfigJson {
  Dict<std::string, FashionWeekConfig> fashionWeekConfig;
  Dict<std::string, FashionWeekRewardConfig> fashionWeekRewardConfig;
  RECORD(fashionWeekConfig, fashionWeekRewardConfig)
};

using FashionWeekLevels = std::vector<const FashionWeekRewardConfig*>;  // from the first button down

struct FashionWeekTables {
  static constexpr int LEVELS = 12;  // buttons of a coat
  static void NamePictures();        // once the tables are read
  static const FashionWeekConfig* Find(int index);
  static FashionWeekLevels GetRewardConfigs(const std::string& weekId);
  static bool IsSound(const FashionWeekLevels& levels);  // twelve, each dearer than the one above it
};
