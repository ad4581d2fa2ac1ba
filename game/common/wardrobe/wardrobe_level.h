// The wardrobe's levels: each star of a piece brings points, and each full level a present. The table ends with two
// "default" rows: all further levels are equally long, and take turns with their presents.
#pragma once
#include <functional>

#include "game/core/tables/static_data.h"
#include "game/items/rewards/reward_module.h"

struct LevelExpConfig : GameStaticData {
  int level = 0;  // 0 in the default rows
  int startExp = 0;
  int needExp = 0;  // to leave it
  RewardConfig reward;
  RECORD_OF(GameStaticData, level, startExp, needExp, reward)

  float ShareOf(int exp) const { return needExp > 0 ? std::min(1.f, float(exp) / float(needExp)) : 1; }
};
struct WardrobeLevelJson {
  Dict<std::string, LevelExpConfig> wardrobeExpConfig;
  RECORD(wardrobeExpConfig)
};

// One gain of points, for those who show it.
struct WardrobeGain {
  int exp = 0;
  int startLevel = 0, startExp = 0;
  int endLevel = 0, endExp = 0;
  RewardList rewards;  // of the levels that it has filled; she has them already
};

struct WardrobeLevel {
  static const LevelExpConfig* Config(int level);  // null past a table without default rows
  static int Current();
  static int Exp();  // within the level
  // Adds the points and grants what the new levels bring, all in one step.
  static WardrobeGain AddExp(int exp);
};
