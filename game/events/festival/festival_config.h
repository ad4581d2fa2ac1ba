// The festivals' tables: one row for each festival, and twelve presents behind its cards. Festivals take turns with two coins,
// lanterns and bonbons, and whatever is drawn in their colours.
#pragma once
#include <string>
#include <vector>

#include "game/common/festival_furniture.h"
#include "game/events/currency_run.h"
#include "game/items/rewards/reward_config.h"

struct FestivalEventConfig : CurrencyEventConfig {  // Index: of its run in the calendar
  ::FestivalType FestivalType = ::FestivalType::None;
  int MissionStar1 = 0, MissionStar2 = 0, MissionStar3 = 0, OOTDReward = 0;
  std::string specialOfferId;
  RECORD_OF(CurrencyEventConfig, FestivalType, MissionStar1, MissionStar2, MissionStar3, OOTDReward,
            specialOfferId)

  bool HasLanterns() const;  // else bonbons
  std::string_view Coin() const;
};

struct FestivalRewardConfig : GameStaticData {
  std::string eventId;
  RewardConfig reward;
  float weights = 0;  // how easily it is drawn
  RECORD_OF(GameStaticData, eventId, reward, weights)
};

struct FestivalEventConfigJson {
  Dict<std::string, FestivalEventConfig> festivalEventConfig;
  Dict<std::string, FestivalRewardConfig> festivalRewardConfig;
  RECORD(festivalEventConfig, festivalRewardConfig)
};

using FestivalPresents = std::vector<const FestivalRewardConfig*>;

struct FestivalTables {
  static constexpr int MAP_SIZE = 12;  // cards of a board
  static void NamePictures();          // once the tables are read
  static const FestivalEventConfig* Find(int index);
  static FestivalPresents GetRewardList(const std::string& eventId);  // in the order of the table
};
