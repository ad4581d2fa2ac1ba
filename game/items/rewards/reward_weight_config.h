// How often a mystery reward is each booster, and each kind of piece.
#pragma once
#include "game/core/tables/static_data.h"
#include "game/items/catalogue/dress_category.h"
#include "game/items/catalogue/prop_category.h"

// Holds the weights for the mystery draws of RewardConfigGroup: boosters are found by the key of
// their row, pieces by _itemCategory, and a kind without a row is not drawn.
struct BoosterWeightConfig : GameStaticData {
  float _boosterWeight = 0;
  RECORD_OF(GameStaticData, _boosterWeight)
};
struct BoosterWeightConfigJson {
  Dict<std::string, BoosterWeightConfig> rewardBoosterWeightConfig;
  RECORD(rewardBoosterWeightConfig)
};

// The draw goes by _itemCategory and not by the key of the row.
struct ItemCategoryWeightConfig : GameStaticData {
  DressCategory _itemCategory = DressCategory::None;
  PropCategory _itemSet = PropCategory::None;
  float _itemWeight = 0;
  RECORD_OF(GameStaticData, _itemCategory, _itemSet, _itemWeight)
};
struct ItemCategoryWeightConfigJson {
  Dict<std::string, ItemCategoryWeightConfig> rewardItemCategoryWeightConfig;
  RECORD(rewardItemCategoryWeightConfig)
};
