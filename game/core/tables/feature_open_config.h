// The stylist level that opens each feature.
#pragma once
#include "engine/base/enumeration.h"
#include "game/core/tables/static_data.h"

ENUM(FeatureID, int, None = 0, SevenDay = 1, OOTD = 2, GTL = 3, RateUs = 4, Birthstone = 5, StoreSale = 6,
     ProgressiveOffer = 7, Maze = 8, FashionContest = 9, DynamicOffer = 10, FashionWeek = 11, TopStylist = 12,
     Zurizada = 13, HiddenTreasure = 14, FortuneWheel = 15, Festival = 16, FantasySale = 17,
     FashionContestPremium = 18, FashionContestFast = 19, PiggyBank = 20, RoomDecoration = 21, Sorting = 22,
     DailyActivityReward = 23, EngagementOffer = 24, HairOffer = 25, Zodiac = 26, RvBinge = 27,
     DailyQuest = 28, FashionMerge = 29, DailyOffer = 30)

struct FeatureOpenConfig : GameStaticData {
  bool enabled = false;  // else it never opens
  int openLevel = 0;
  std::string introduction;  // the popup of the home that presents it
  std::string assets;        // without which it can't (game/common/asset_moments.h)
  RECORD_OF(GameStaticData, enabled, openLevel, introduction, assets)
};
struct FeatureOpenConfigJson {
  Dict<std::string, FeatureOpenConfig> featureOpenConfigs;
  RECORD(featureOpenConfigs)
};

int OpenLevelOf(FeatureID feature);  // 10000 for what never opens, -1 for what isn't in the table
