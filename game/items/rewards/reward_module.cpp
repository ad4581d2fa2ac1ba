/*
 * Makes rewards from table records, grants or recycles them and starts their show. InitModule
 * builds the sources that GenerateReward checks ids against, so it must run before anything is
 * generated. Granting and showing are separate calls.
 */
#include "game/items/rewards/reward_module.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"

REGISTER_TYPE(RewardModuleSaveData)
GAME_MODULE(RewardModule)

std::string RewardModuleSaveData::GetMysteryReward(std::string_view key) const {
  const std::string* id = mysteryRewards.Find(key);
  return id ? *id : "";
}

// The word class is needed because the accessor of the same name hides the type inside
// RewardModule.
void RewardModule::InitModule() { sources_ = std::make_unique<class RewardConfigGroup>(); }

Ref<GameReward> RewardModule::GenerateReward(PropSource source, const RewardConfig& config) {
  // The id must be known to the catalogue or be the name of a source. A source counts even when
  // all of it has been taken.
  if (!GameEntry::GetModule<GameConfigManager>().GetItemConfig(config.rewardId) &&
      !sources_->IsSource(config.rewardId)) {
    LogError("No reward: there is nothing called {0}", config.rewardId);
    return nullptr;
  }
  return MakeRef<GameReward>(config, source);
}

RewardList RewardModule::GenerateRewards(PropSource source, const std::vector<RewardConfig>& configs) {
  RewardList rewards;
  // Unknown ids are left out, so the list can be shorter than configs and its positions need not
  // match.
  for (const RewardConfig& config : configs)
    if (const Ref<GameReward> reward = GenerateReward(source, config)) rewards.push_back(reward);
  return rewards;
}

void RewardModule::DoReward(const RewardList& rewards) {
  for (const Ref<GameReward>& reward : rewards) reward->DoReward();
}

void RewardModule::RecycleRewards(const RewardList& rewards) {
  for (const Ref<GameReward>& reward : rewards) reward->Recycle(false);
}

void RewardModule::DoRewardEffect(ERewardEffectType effectType, const RewardList& rewards) {
  // The show is started and not awaited, so the caller goes on at once. Every other effect type,
  // Single_Reward_Popup included, only hands the counters back.
  if (effectType == ERewardEffectType::Multiple_Reward_Popup)
    MultiplyRewardPop::Show(rewards).Forget();
  else
    CurrencyMenuTool::SetAutoChange(true);  // nothing flies to the counters that the grant has stopped
}
