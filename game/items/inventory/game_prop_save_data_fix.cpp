/*
 * Brings an older document up to the current list of default goods. The first pass gives the rows
 * that are newer than the document. Documents from before firstCompleteVersion get a second pass,
 * which restores the clothes and collections that are still missing.
 */
#include "game/items/inventory/game_prop_save_data_fix.h"

#include <algorithm>

#include "game/core/saving/storage_fixes.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/prop_tables.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_save_data.h"
#include "game/items/inventory/wardrobe_save_data.h"

namespace {

// Documents before it could lose clothes and collections that everybody owns.
constexpr int firstCompleteVersion = 10;

// What stacks is added to what the player has; anything else is set, and a higher star survives.
// The id joins oldList only if it isn't there yet, so giving a row twice leaves no duplicate.
void Give(StorageData& document, const PlayerBagDefaultData& row) {
  GamePropSaveData& goods = *document.propData;
  std::vector<std::string>& seen = document.wardrobe->oldList;
  if (const IPropItemConfig* config = GameEntry::GetModule<GameConfigManager>().GetItemConfig(row.id)) {
    if (IsStackable(config->GetCategory()))
      goods.AddItem(row.id, row.count);
    else
      goods.SetItem(row.id, row.count, row.star, PropSource::Default);
  }
  if (std::ranges::find(seen, row.id) == seen.end()) seen.push_back(row.id);
}

// Leaves other goods out of the second pass: a currency at 0 may simply have been spent and must
// not be refilled.
bool IsWornOrCollection(const std::string& id) {
  return StaticDataService<PropConfigJsonDress>::Instance().GameData.propConfigDress.contains(id) ||
         StaticDataService<WardrobeConfigJson>::Instance().GameData.propConfigWardrobe.contains(id);
}

}  // namespace

STORAGE_FIX(GamePropSaveDataFix, &GamePropSaveDataFix::Fix)

bool GamePropSaveDataFix::Fix(StorageData& document) {
  const auto& rows = StaticDataService<PropConfigJson>::Instance().GameData.bagDefaultConfig;
  const int version = document.version;
  bool hasChanged = false;
  for (const auto& [id, row] : rows) {
    // A row of version 12 goes to a document of version 11, but not to one of version 12, which
    // had it already.
    if (row.version <= version) continue;
    Give(document, row);
    hasChanged = true;
  }
  if (version >= firstCompleteVersion) return hasChanged;
  // The counts are read after the first pass, so a piece that it has just given is no longer
  // missing here.
  for (const auto& [id, row] : rows)
    if (IsWornOrCollection(id) && document.propData->GetItemCount(id) <= 0) Give(document, row);
  return hasChanged;
}
