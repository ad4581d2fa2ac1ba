/*
 * Turns a reward group, found by its id, into rewards ready to be shown and granted, skipping
 * records that are invalid or yield nothing.
 */
#include "game/items/rewards/in_game_special_reward_module.h"

#include "game/core/start/game_entry.h"
#include "game/items/rewards/reward_group_config.h"

GAME_MODULE(InGameSpecialRewardModule)

bool InGameSpecialRewardModule::GenerateRewards(std::string_view id, RewardList& rewards) {
  // Emptied first, so the caller never keeps old rewards when this fails.
  rewards.clear();
  const RewardGroupConfig* group = RewardConfigControl::GetRewardItem(id);
  if (!group || group->rewards.empty()) return false;
  for (const RewardConfig& config : group->rewards)
    if (config.IsValid())
      if (const Ref<GameReward> reward =
              GameEntry::GetModule<RewardModule>().GenerateReward(PropSource::Default, config))
        rewards.push_back(reward);
  // A group whose records all yield nothing counts as a failure too.
  return !rewards.empty();
}
