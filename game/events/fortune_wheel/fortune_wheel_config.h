// The fortune wheel's tables: what missions and battles pay, and the twelve fields of both wheels. One wheel is turned for
// tokens, the golden one for money.
#pragma once
#include <string>
#include <vector>

#include "game/core/tables/static_data.h"
#include "game/items/rewards/reward_config.h"

struct FortuneWheelConfig : GameStaticData {  // tokens; each wheel takes the next row
  int MissionStar1 = 0, MissionStar2 = 0, MissionStar3 = 0, MissionRepeat = 0, OOTDReward = 0;
  RECORD_OF(GameStaticData, MissionStar1, MissionStar2, MissionStar3, MissionRepeat, OOTDReward)
};

struct FortuneWheelEventConfig : GameStaticData {  // one field
  std::string wheelGroupId;
  RewardConfig reward;
  int weight = 0;  // 0: it only shows
  bool jackPot = false;
  RECORD_OF(GameStaticData, wheelGroupId, reward, weight, jackPot)
};

struct FortuneWheelConfigJson {
  Dict<std::string, FortuneWheelConfig> fortuneWheelConfig;
  Dict<std::string, FortuneWheelEventConfig> fortuneWheelEventConfig;
  RECORD(fortuneWheelConfig, fortuneWheelEventConfig)
};

using WheelFields =
    std::vector<const FortuneWheelEventConfig*>;  // as they stand on the wheel, the jackpot first

struct FortuneWheelTables {
  static constexpr int FIELDS = 12;
  static constexpr const char *NORMAL = "Fortune Wheel", *GOLDEN = "Golden Wheel";
  static WheelFields Find(const std::string& group);
  static bool IsSound(const WheelFields& fields);  // it can be turned: twelve fields, one jackpot
};
