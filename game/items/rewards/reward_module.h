// RewardModule: turns records of tables into rewards, grants them and shows them.
//
//   RewardModule& rewards = GameEntry::GetModule<RewardModule>();
//   const RewardList list = rewards.GenerateRewards(PropSource::MissionReward, row.rewards);
//   rewards.DoReward(list);
//   rewards.DoRewardEffect(ERewardEffectType::Multiple_Reward_Popup, list);
//
// A grant is complete within its call, and the player's document is saved as a whole: what belongs to one
// grant, such as a price and what was bought, must change without a wait in between.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/dict.h"
#include "game/core/start/framework_module.h"
#include "game/items/rewards/game_reward.h"
#include "game/items/rewards/reward_config_group.h"

using RewardList = std::vector<Ref<GameReward>>;

struct RewardModuleSaveData {
  Dict<std::string, std::string> mysteryRewards;  // what a mystery box gave, by the shop item that sold it
  SAVED_RECORD(mysteryRewards)

  void AddMysteryReward(std::string_view key, std::string value) { mysteryRewards[key] = std::move(value); }
  std::string GetMysteryReward(std::string_view key) const;  // empty when there is none
};

ENUM(ERewardEffectType, int, None = 0, Single_Reward_Popup = 1, Multiple_Reward_Popup = 2)

class RewardModule : public FrameworkModule {
 public:
  int Priority() const override { return 5; }
  void InitModule() override;

  // Null when there is nothing of that name, which the log tells.
  Ref<GameReward> GenerateReward(PropSource source, const RewardConfig& config);
  RewardList GenerateRewards(PropSource source, const std::vector<RewardConfig>& configs);
  void DoReward(const RewardList& rewards);
  void RecycleRewards(const RewardList& rewards);
  void DoRewardEffect(ERewardEffectType effectType, const RewardList& rewards);

  class RewardConfigGroup& RewardConfigGroup() { return *sources_; }

 private:
  std::unique_ptr<class RewardConfigGroup> sources_;
};
