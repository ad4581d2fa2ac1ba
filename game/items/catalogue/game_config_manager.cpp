/*
 * Loads the static tables and files their rows by id, so that one lookup serves every kind of
 * item. The catalogue keeps pointers into the tables, not copies, so Init must run again whenever
 * rows have moved.
 */
#include "game/items/catalogue/game_config_manager.h"

#include "game/core/start/game_entry.h"
#include "game/items/catalogue/client_config.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/prop_tables.h"
#include "game/items/catalogue/wardrobe_collection_config.h"

GAME_MODULE(GameConfigManager)

void GameConfigManager::InitModule() {
  // Has to come first, as Init reads the loaded tables.
  StaticTableHolders::LoadAll();
  Init();
}

// Where an id stands in several tables, the later one counts.
void GameConfigManager::Init() {
  configs_.clear();
  PropConfigJson& props = StaticDataService<PropConfigJson>::Instance().GameData;
  AddConfigDict(props.propConfig);
  AddConfigDict(props.propConfigRewardGroup);
  AddConfigDict(StaticDataService<WardrobeConfigJson>::Instance().GameData.propConfigWardrobe);
  AddConfigDict(StaticDataService<ClientConfigJson>::Instance().GameData.clientConfig);
  InitDressData();
}

void GameConfigManager::InitDressData() {
  dressConfigs_.clear();
  Dict<std::string, std::vector<std::string>> collections;
  for (const auto& [id, row] : StaticDataService<PropConfigJsonDress>::Instance().GameData.propConfigDress) {
    // Dresses are entered last, so they win over a row of the same id from the tables before.
    configs_[id] = &row;
    dressConfigs_[row.clothesType].push_back(&row);
    if (!row.collectionId.empty()) collections[row.collectionId].push_back(id);
  }
  auto& rows = StaticDataService<WardrobeConfigJson>::Instance().GameData.propConfigWardrobe;
  // Each collection gets the ids of the pieces that name it, in place of its former list. A
  // collectionId without a row is passed over.
  for (auto& [id, items] : collections)
    if (auto* collection = rows.Find(id)) collection->items = std::move(items);
}

// Returns a copy of the list, empty for a place that nothing fills.
std::vector<const PropItemConfig_Dress*> GameConfigManager::GetDressConfigData(DressCategory category) const {
  const auto* list = dressConfigs_.Find(category);
  return list ? *list : std::vector<const PropItemConfig_Dress*>();
}
