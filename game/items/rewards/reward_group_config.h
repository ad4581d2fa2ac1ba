// The table of reward groups: what shop packs, gift packs, offers and steps of the tutorial give. Rows may
// stand together in a named group, such as the steps of an event's track.
#pragma once
#include "game/core/tables/static_data.h"
#include "game/items/rewards/reward_config.h"

struct RewardGroupConfig : GameStaticData {
  int index = 0;  // in its group
  std::string groupId;
  std::vector<RewardConfig> rewards;
  RECORD_OF(GameStaticData, index, groupId, rewards)

  const RewardConfig* GetRewardConfig() const { return rewards.empty() ? nullptr : &rewards.front(); }
};
struct RewardItemConfigJson {
  Dict<std::string, RewardGroupConfig> rewardGroupConfig;
  RECORD(rewardGroupConfig)
};

struct RewardConfigControl {
  // Null or empty, with a line in the log, when there is none.
  static const RewardGroupConfig* GetRewardItem(std::string_view id);
  static std::vector<const RewardGroupConfig*> GetGroupList(std::string_view groupId);
};
