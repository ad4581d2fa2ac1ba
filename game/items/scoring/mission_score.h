// MissionScore: what an outfit is worth, in all and for each group of pieces, as result screens count it up.
#pragma once
#include <array>
#include <vector>

#include "game/items/scoring/item_power_config.h"

// The last four are labels of the result screens.
ENUM(ScoreCategoryType, int, None = 0, Shirt = 1, Coat = 2, Dress = 3, Bottom = 4, Shoes = 5, Accessories = 6,
     Bonus = 7, Hair_Makeup = 8, Up = 9, Down = 10, UpgradeScore = 11, Total = 12)

struct ScoreDefine {
  // None for underwear and the body's shape.
  static ScoreCategoryType GetScoreCategory(DressCategory category);
};

// One piece of an outfit.
struct ItemPowerData {
  DressCategory dressCategory = DressCategory::None;
  int totalPower = 0;
  const ItemPowerTagConfig* tagConfig = nullptr;  // null: no style gives it a bonus

  int TagPower(DressTag1 style) const;  // what it adds when the mission gives a bonus for the style
};

struct ScoreCategoryData {
  ScoreCategoryType scoreCategory = ScoreCategoryType::None;  // None: nothing of it is worn
  DressCategory des = DressCategory::None;                    // the last piece of it
  int score = 0;
};

struct MissionScore {
  std::array<ScoreCategoryData, 9> datas;  // by ScoreCategoryType
  int totalScore = 0;

  const ScoreCategoryData* Find(ScoreCategoryType category) const;  // null when nothing of it is worn
  int ScoreOf(ScoreCategoryType category) const { return Find(category) ? Find(category)->score : 0; }
  ScoreCategoryData& Entry(ScoreCategoryType category);  // made when it is missing

  void Add(const ItemPowerData& item, const std::vector<DressTag1>& bonusTags);
};
