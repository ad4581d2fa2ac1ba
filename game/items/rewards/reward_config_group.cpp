/*
 * Hands out rewards from named sources and draws mystery rewards by weight. The constructor sorts
 * the ids of clients, collections and clothes into three maps by source name. Taking from a source
 * locks the entry, and RecycleRewardLock opens it again. The two mystery draws lock nothing: they
 * choose by what the player owns at the moment of the call.
 */
#include "game/items/rewards/reward_config_group.h"

#include "engine/base/log.h"
#include "game/assets/module/asset_manager.h"
#include "game/core/basics/list_sort_handle.h"
#include "game/core/basics/random_tool.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/client_config.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/catalogue/wardrobe_define.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/reward_group_config.h"
#include "game/items/rewards/reward_weight_config.h"

template <class T>
void RewardConfigGroup::Fill(Sources& sources, const std::vector<const T*>& rows,
                             std::string_view withoutSource) {
  // Rows that name no source go to withoutSource, or are left out when that is empty. Only ids are
  // copied, so the rows need not outlive the call.
  for (const T* row : ListSortHandle::SortByLevel(rows, [](const T* row) { return row->sourceIndex; }))
    if (const std::string_view source = row->source.empty() ? withoutSource : row->source; !source.empty())
      sources[source].push_back({row->id});
}

// Reads the client table and GamePropManager, so both must be filled before. Only clothes have a
// fallback source: those without one become the stock of the mystery item.
RewardConfigGroup::RewardConfigGroup() {
  std::vector<const ClientConfig*> clients;
  for (const auto& [id, row] : StaticDataService<ClientConfigJson>::Instance().GameData.clientConfig)
    clients.push_back(&row);
  Fill(clients_, clients, {});
  Fill(collections_, GameEntry::GetModule<GamePropManager>().GetAllCollectionConfigList(), {});
  Fill(items_, GameEntry::GetModule<GamePropManager>().GetAllDressConfigList(), MYSTERY_ITEM_REWARD);
}

// The mystery keys are tested first, since MYSTERY_ITEM_REWARD is also a source in items_ and
// would otherwise be handed out in order instead of drawn.
std::string RewardConfigGroup::GetRewardByRewardType(std::string_view key) {
  if (key == MYSTERY_ITEM_REWARD) return MysteryItem();
  if (key == MYSTERY_BOOSTER_REWARD) return MysteryBooster();
  if (!IsSource(key)) LogError("reward not found - {0}", key);
  const std::string id = GetReward(key);
  return id.empty() ? MysteryBooster() : id;
}

// One name may stand in all three maps. Clients go first, then collections, then clothes, and a
// map is passed over once all its entries for the key are locked.
std::string RewardConfigGroup::GetReward(std::string_view key) {
  for (Sources* sources : {&clients_, &collections_, &items_})
    if (std::string id = Take(*sources, key); !id.empty()) return id;
  return {};
}

// Stays true when everything in the source has been taken, because entries are locked and not
// removed.
bool RewardConfigGroup::IsSource(std::string_view key) const {
  return clients_.contains(key) || collections_.contains(key) || items_.contains(key);
}

std::string RewardConfigGroup::Take(Sources& sources, std::string_view key) {
  // The exchange locks the entry and tells its former state in one step, so the first one still
  // open is returned and the locked ones are passed over.
  if (Source* source = sources.Find(key))
    for (RewardIdToLock& entry : *source)
      if (!std::exchange(entry.lockState, true)) return entry.id;
  return {};
}

std::vector<RewardConfig> RewardConfigGroup::GetRewardsByRewardType(std::string_view key) {
  std::vector<RewardConfig> rewards;
  // Each call locks what it returns, so the loop ends when the source is used up. A second call
  // for the same key gives only the group's rewards, unless something was recycled.
  for (std::string id = GetReward(key); !id.empty(); id = GetReward(key)) rewards.push_back({id, 1});
  if (const RewardGroupConfig* group = RewardConfigControl::GetRewardItem(key))
    rewards.insert(rewards.end(), group->rewards.begin(), group->rewards.end());
  return rewards;
}

// Opens the id in every source that holds it, whichever it was taken from.
void RewardConfigGroup::RecycleRewardLock(std::string_view rewardId) {
  for (Sources* sources : {&clients_, &collections_, &items_})
    for (auto& [name, source] : *sources)
      for (RewardIdToLock& entry : source)
        if (entry.id == rewardId) entry.lockState = false;
}

std::vector<const PropItemConfig_Dress*> RewardConfigGroup::MysteryItems() const {
  const GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  std::vector<const PropItemConfig_Dress*> candidates;
  if (const Source* source = items_.Find(MYSTERY_ITEM_REWARD))
    for (const RewardIdToLock& entry : *source) {
      const PropItemConfig_Dress* item = props.GetDressConfigById(entry.id);
      // A candidate is not handed out, belongs to a collection that the player owns, and is not
      // hers yet.
      if (!entry.lockState && props.GetItemCount(item->collectionId) > 0 && props.GetItemCount(item->id) < 1)
        candidates.push_back(item);
    }
  return candidates;
}

static std::string Draw(const std::vector<std::string>& ids, const std::vector<float>& weights) {
  // With one id there is nothing to draw, and with none the answer is empty. A negative index from
  // the draw becomes 0 and so gives the first id.
  if (ids.size() < 2) return ids.empty() ? "" : ids.front();
  return ids[std::max(0, RandomTool::GetRandomByWeight(weights))];
}

// A present that can't be worn yet is none: what is still to be downloaded is drawn when nothing else is left.
static bool IsOnDevice(const PropItemConfig_Dress& item) {
  return !HasModel(item.clothesType) || AssetManager::IsAssetPrepared("models/" + item.id);
}

std::string RewardConfigGroup::MysteryItem() const {
  Dict<DressCategory, float> weightOf;
  // Of two rows for one category, the later one counts.
  for (const auto& [id, row] :
       StaticDataService<ItemCategoryWeightConfigJson>::Instance().GameData.rewardItemCategoryWeightConfig)
    weightOf[row._itemCategory] = row._itemWeight;
  const bool hasAccessories = NewFTUESaveData::HasAccessories();
  const auto draw = [&](bool isHereOnly) {
    std::vector<std::string> ids;
    std::vector<float> weights;
    for (const PropItemConfig_Dress* item : MysteryItems()) {
      const float* weight = weightOf.Find(item->clothesType);
      if (!weight || (item->category == PropCategory::Accessories && !hasAccessories)) continue;
      if (isHereOnly && !IsOnDevice(*item)) continue;
      ids.push_back(item->id);
      // The weight counts for each piece, not once for the kind: three shirts of weight 2 add 6 to
      // the sum, a single coat of weight 2 adds 2.
      weights.push_back(*weight);
    }
    return Draw(ids, weights);
  };
  // Pieces on the device come first; the second draw, over all candidates, happens only if the
  // first finds none.
  const std::string id = draw(true);
  return id.empty() ? draw(false) : id;
}

std::string RewardConfigGroup::MysteryBooster() const {
  const auto& rows =
      StaticDataService<BoosterWeightConfigJson>::Instance().GameData.rewardBoosterWeightConfig;
  Dict<std::string, float> boosters;  // in the order in which the kinds stand in the catalogue
  for (const PropItemConfig_Dress* item : GameEntry::GetModule<GamePropManager>().GetAllDressConfigList()) {
    const std::string booster = WardrobeDefine::GetBoosterID(item->clothesType);
    const auto* row = rows.Find(booster);
    // A booster enters once, at the first owned piece of its kind, so owning ten shirts makes its
    // booster no likelier than owning one.
    if (row && !boosters.contains(booster) &&
        GameEntry::GetModule<GamePropManager>().GetItemCount(item->id) > 0)
      boosters[booster] = row->_boosterWeight;
  }
  std::vector<std::string> ids;
  std::vector<float> weights;
  for (const auto& [id, weight] : boosters) {
    ids.push_back(id);
    weights.push_back(weight);
  }
  return Draw(ids, weights);
}
