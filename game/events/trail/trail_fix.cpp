// Gives returning players what older versions of the trail forgot.
#include "game/core/saving/storage_fixes.h"
#include "game/events/trail/progress_shop_module.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/goods_fixes.h"
#include "game/items/rewards/reward_group_config.h"
#include "game/shop/items/shop_tables.h"

static const Dict<std::string, ProgressShopItemConfig>& Trails() {
  return StaticDataService<ProgressShopJson>::Instance().GameData.shopProgressConfig;
}

// The pieces to wear among its first presents.
static std::vector<const PropItemConfig_Dress*> PiecesOf(const ProgressShopStatusData& status, int presents) {
  const auto& clothes = StaticDataService<PropConfigJsonDress>::Instance().GameData.propConfigDress;
  const ProgressShopItemConfig* trail = Trails().Find(status.shopID);
  std::vector<const PropItemConfig_Dress*> pieces;
  // A saved shopID that the table doesn't have gives no pieces, so nothing is added for it in
  // either step below.
  if (!trail) return pieces;
  for (const auto& [id, item] : ShopTables::Get().shopItemConfigs) {
    // The bound is inclusive: with presents = 2, the group's items of index 1 and 2 count and
    // index 3 does not. The largest int lets the whole group through.
    if (item.groupId != trail->shopGroupId || item.index > presents) continue;
    const RewardGroupConfig* contents = RewardConfigControl::GetRewardItem(item.rewardGroupId);
    if (!contents) continue;
    // Rewards that are no clothes aren't in this table and fall out here.
    for (const RewardConfig& reward : contents->rewards)
      if (const PropItemConfig_Dress* piece = clothes.Find(reward.rewardId)) pieces.push_back(piece);
  }
  return pieces;
}

// A trail that had counted as finished too early goes on, and its clothes can be seen.
static bool Reopen(StorageData& document) {
  ProgressShopSaveData& saved = *document.progressShopData_Obsolete;
  bool isChanged = false;
  for (const auto& [id, trail] : Trails()) {
    // Just the trail whose index was reached last can come back; the search stops at this match,
    // whether the history holds it or not.
    if (trail.index != saved.lastIndex) continue;
    const auto ended = std::ranges::find(saved.historyList, id, &ProgressShopStatusData::shopID);
    if (ended != saved.historyList.end()) {
      // Copied before the erase, which makes the iterator invalid.
      saved.currentList.push_back(*ended);
      saved.historyList.erase(ended);
      isChanged = true;
    }
    break;
  }
  // Runs after the move, so a trail just taken back is among these. The |= calls AddCollection for
  // each piece, even when an earlier one has already changed something.
  for (const ProgressShopStatusData& status : saved.currentList)
    for (const PropItemConfig_Dress* piece : PiecesOf(status, std::numeric_limits<int>::max()))
      isChanged |= GoodsFixes::AddCollection(document, piece->collectionId);
  return isChanged;
}

static bool GivePieces(StorageData& document) {
  bool isChanged = false;
  // Here step is the bound: with three presents taken, items of index 4 and above give nothing
  // yet.
  for (const ProgressShopStatusData& status : document.progressShopData_Obsolete->currentList)
    for (const PropItemConfig_Dress* piece : PiecesOf(status, status.step))
      isChanged |= GoodsFixes::AddPiece(document, piece->id, PropSource::MissionReward);
  return isChanged;
}

STORAGE_FIX(FixProgressShop, [](StorageData& document) {
  constexpr int lastThatEndedEarly = 2499;
  return (document.version <= lastThatEndedEarly && Reopen(document)) || GivePieces(document);
})
