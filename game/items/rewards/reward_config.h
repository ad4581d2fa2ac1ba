// RewardConfig: how every table names something that the player gets: an id and an amount. The id is that of
// a prop, of a gift pack or mystery box, or the name of a source of things (reward_config_group.h).
#pragma once
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/record.h"

struct RewardConfig {
  std::string rewardId;
  int count = 0;
  RECORD(rewardId, count)

  bool IsValid() const { return !rewardId.empty(); }
};

// What is in a gift pack. Mystery boxes are drawn, all others hold what their row says.
ENUM(ERewardType, int, None = 0, Feature = 1, Booster = 2, SoftCurrency = 3, HardCurrency = 4,
     StylistPoint = 5, Client = 6, MysteryItem = 7, MysteryBooster = 8, Collection = 9, Item = 10)

// One record for each id, in the order in which the ids first come, with all amounts of it.
std::vector<RewardConfig> MergeReward(const std::vector<RewardConfig>& records);
