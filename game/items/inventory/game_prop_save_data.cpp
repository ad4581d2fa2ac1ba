/*
 * Keeps goods in propList in the order of receipt and finds them through index_, which catches up
 * with the list at each lookup. AddItem and both forms of SetItem get their entry from FindOrAdd,
 * which folds the variants of a currency into one id. Counts are held at 0 or above on each of
 * these ways.
 */
#include "game/items/inventory/game_prop_save_data.h"

#include <algorithm>

#include "engine/base/math.h"
#include "engine/base/type_info.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/catalogue/prop_tables.h"
#include "game/items/inventory/wardrobe_save_data.h"

REGISTER_TYPE(GamePropSaveItem)
REGISTER_TYPE(GamePropSaveData)

START_UP_STEP("GamePropSaveData.Init", [] { GameEntry::GetModule<StorageManager>().Edit().propData->Init(); })

void GamePropSaveData::Init() {
  // The flag is saved with the goods, so a player who has spent the starting goods doesn't get
  // them again.
  if (hasAddDefaultData) return;
  WardrobeSaveData& wardrobe = *GameEntry::GetModule<StorageManager>().Edit().wardrobe;
  for (const auto& [id, row] : StaticDataService<PropConfigJson>::Instance().GameData.bagDefaultConfig) {
    SetItem(id, row.count, row.star, PropSource::Default);
    wardrobe.oldList.push_back(id);
  }
  hasAddDefaultData = true;
}

std::string_view GamePropSaveData::SerializePropId(std::string_view id) {
  // The first name found anywhere in the id wins, so the order matters if an id contains two of
  // them. Without a match the result is a view of the argument and must not outlive it.
  for (const std::string_view shared :
       {PropID::HardCurrency, PropID::SoftCurrency, PropID::ContestCurrency, PropID::Energy, PropID::FWButton,
        PropID::MazeCoin, PropID::SkipAds, PropID::RoomDecoKey})
    if (id.find(shared) != id.npos) return shared;
  return id;
}

const std::size_t* GamePropSaveData::IndexOf(std::string_view savedId) const {
  // Only entries added since the last call are read: with 5 in the list and indexed_ at 3, those
  // are places 3 and 4. Of two entries with the same id, the first keeps the index.
  for (; indexed_ < propList.size(); ++indexed_)
    if (!index_.contains(propList[indexed_].id)) index_[propList[indexed_].id] = indexed_;
  return index_.Find(savedId);
}

const GamePropSaveItem* GamePropSaveData::GetPropData(std::string_view id) const {
  // Most ids are saved as they are; only the others are worth a search for the name inside.
  const std::size_t* index = IndexOf(id);
  if (!index) index = IndexOf(SerializePropId(id));
  return index ? &propList[*index] : nullptr;
}

int GamePropSaveData::GetItemCount(std::string_view id) const {
  const GamePropSaveItem* item = GetPropData(id);
  return item ? item->count : 0;
}

int GamePropSaveData::GetSaveIndex(std::string_view id) const {
  // This looks for the id exactly as given, without SerializePropId, so a variant saved under its
  // shared currency gives -1.
  const std::size_t* index = IndexOf(id);
  return index ? static_cast<int>(*index) : -1;
}

GamePropSaveItem& GamePropSaveData::FindOrAdd(std::string_view id, int star) {
  const std::string_view savedId = SerializePropId(id);
  // The star is used only for a new entry; a known one comes back untouched, and the callers
  // decide what happens to its star.
  if (const std::size_t* index = IndexOf(savedId)) return propList[*index];
  GamePropSaveItem& item = propList.emplace_back();
  item.id = savedId;
  item.star = star;
  return item;
}

const GamePropSaveItem& GamePropSaveData::AddItem(std::string_view id, int count) {
  GamePropSaveItem& item = FindOrAdd(id, 1);
  // The sum is made in 64 bits and then clamped, so it can't overflow: 2147483647 plus 1 stays at
  // 2147483647, and 3 minus 5 ends at 0.
  item.count = std::max(0, ClampToInt32(std::int64_t(item.count) + count));
  return item;
}

const GamePropSaveItem& GamePropSaveData::SetItem(std::string_view id, int count, int star,
                                                  PropSource source) {
  GamePropSaveItem& item = FindOrAdd(id, star);
  item.count = std::max(0, count);
  // A star of 3 that is set with 1 stays 3, so receiving a thing again doesn't undo an upgrade.
  item.star = std::max(item.star, star);
  item.source = source;
  return item;
}

const GamePropSaveItem& GamePropSaveData::SetItem(std::string_view id, int count, int star) {
  GamePropSaveItem& item = FindOrAdd(id, star);
  item.count = std::max(0, count);
  item.star = star;
  return item;
}

void GamePropSaveData::RemoveItem(std::string_view id) {
  const std::size_t* index = IndexOf(SerializePropId(id));
  if (!index) return;
  // Erasing from the middle of a deque invalidates pointers to its entries, so none may be held
  // across this call. Later places also move down by one, which is why the index is dropped and
  // built anew at the next lookup.
  propList.erase(propList.begin() + *index);
  index_.clear();
  indexed_ = 0;
}
