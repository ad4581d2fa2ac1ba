// The tables of props that are not worn: currencies, boosters, gift packs, and what every player starts with.
#pragma once
#include "game/items/catalogue/prop_item_config.h"
#include "game/items/rewards/reward_config.h"

struct RewardGroupData : PropItemConfig {  // a gift pack or a mystery box
  ERewardType rewardType = ERewardType::None;
  RECORD_OF(PropItemConfig, rewardType)
};

struct RewardSourceData : GameStaticData {  // where things can be won
  std::string description;                  // key of a text
  RECORD_OF(GameStaticData, description)
};

struct PlayerBagDefaultData : GameStaticData {  // a prop that every player owns from the start
  int count = 1;
  int star = 0;
  int version = 0;  // players with an older document get it when they come back
  RECORD_OF(GameStaticData, count, star, version)
};

struct PropConfigJson {
  Dict<std::string, PropItemConfig> propConfig;
  Dict<std::string, RewardGroupData> propConfigRewardGroup;
  Dict<std::string, RewardSourceData> rewardGroup_Source;
  Dict<std::string, PlayerBagDefaultData> bagDefaultConfig;
  RECORD(propConfig, propConfigRewardGroup, rewardGroup_Source, bagDefaultConfig)
};
