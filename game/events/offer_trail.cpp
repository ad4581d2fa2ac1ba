/*
 * Turns a shop group into the ordered steps of a trail, and settles what a mystery present shows
 * once it is taken. Remember saves the drawn reward's ID under the step's pack ID, and Contents
 * looks it up by the same key, so Remember has to come first.
 */
#include "game/events/offer_trail.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/shop/shop_module.h"

std::vector<Ref<ShopItem>> OfferTrail::StepsOf(std::string_view group) {
  const ShopModule::Items* items = GameEntry::GetModule<ShopModule>().GetShopItemByPackId(group);
  if (!items) return {};
  // A copy, so that leaving out and sorting do not touch the shop's own list.
  std::vector<Ref<ShopItem>> steps = *items;
  std::erase_if(steps, [](const Ref<ShopItem>& item) {
    if (item->Rewards().empty()) LogWarning("{0} holds nothing, and is left out", item->PackID());
    return item->Rewards().empty();
  });
  // Stable: steps with the same index keep the order of the group.
  std::ranges::stable_sort(steps, {}, [](const Ref<ShopItem>& item) { return item->Config().index; });
  return steps;
}

static bool IsMystery(const RewardList& rewards) {
  return rewards.size() == 1 && rewards.front()->IsMysteryReward();
}

void OfferTrail::Remember(const ShopItem& step) {
  if (IsMystery(step.FinalRewards()))
    GameEntry::GetModule<StorageManager>().Edit().rewardModuleSaveData->AddMysteryReward(
        step.PackID(), step.FinalRewards().front()->ID());
}

RewardList OfferTrail::Contents(const ShopItem& step, bool isTaken) {
  if (!isTaken || !IsMystery(step.Rewards())) return step.Rewards();
  const std::string drawn =
      GameEntry::GetModule<StorageManager>().StorageData().rewardModuleSaveData->GetMysteryReward(
          step.PackID());
  const IPropItemConfig* config = GameEntry::GetModule<GameConfigManager>().GetItemConfig(drawn);
  // Without a known item for the saved ID, the step goes on showing the mystery reward itself.
  if (!config) return step.Rewards();
  return {MakeRef<GameReward>(*config, step.Rewards().front()->Count(), PropSource::Store)};
}
