// The zodiac's tables: one row for each sign, and twelve stars for each. Fire and air bring sun coins, earth and water moon coins.
#pragma once
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "game/events/currency_run.h"
#include "game/items/rewards/extra_rewards.h"
#include "game/items/rewards/reward_config.h"

ENUM(ZodiacType, int, None = 0, Zodiac_1 = 1, Zodiac_2 = 2)  // sun, moon

struct MissionCurrencyRewardConfig {
  int star1 = 0, star2 = 0, star3 = 0, repeat = 0, ootd = 0, fashionContest = 0;
  RECORD(star1, star2, star3, repeat, ootd, fashionContest)

  int GetRewardAmount(const Win& win) const;
};

struct ZodiacEventConfig : CurrencyEventConfig {  // Index: of its run in the calendar
  int zodiacType = 0;
  std::string stars, gown;  // the sprite of its stars, and the picture of who waits above the track
  MissionCurrencyRewardConfig missionReward;
  RECORD_OF(CurrencyEventConfig, zodiacType, stars, gown, missionReward)

  bool IsSun() const { return ZodiacType(zodiacType) == ZodiacType::Zodiac_1; }
  std::string_view Coin() const;
};

struct ZodiacRewardConfig : GameStaticData {
  std::string eventId;
  int index = 0, expAmount = 0;  // 1 to 12, and how many coins light it
  RewardConfig reward;
  RECORD_OF(GameStaticData, eventId, index, expAmount, reward)
};

struct ZodiacConfigJson {
  Dict<std::string, ZodiacEventConfig> zodiacConfig;
  Dict<std::string, ZodiacRewardConfig> zodiacRewardConfig;
  RECORD(zodiacConfig, zodiacRewardConfig)
};

using ZodiacTrack = std::vector<const ZodiacRewardConfig*>;  // from the lowest star up

struct ZodiacTables {
  static constexpr int MAP_SIZE = 12;  // stars of a track
  static const ZodiacEventConfig* Find(int index);
  static ZodiacTrack GetRewardList(const std::string& eventId);
  static bool IsSound(const ZodiacTrack& track);  // twelve stars, each dearer than the one below it
};
