/*
 * Turns requests by id into changes of the saved goods. A change first finds the config, then
 * writes through EditGoods, and only then tells the listeners through RaiseChanged, so they
 * already see the new count. Lookups go either to the static tables or, through Goods, to the
 * saved record. Bag entries are made on first request and kept in bag_.
 */
#include "game/items/inventory/game_prop_manager.h"

#include "engine/base/log.h"
#include "game/core/saving/storage_manager.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/prop_tables.h"
#include "game/items/catalogue/wardrobe_collection_config.h"

GAME_MODULE(GamePropManager)

static const GamePropSaveData& Goods() {
  return *GameEntry::GetModule<StorageManager>().StorageData().propData;
}
static GamePropSaveData& EditGoods() { return *GameEntry::GetModule<StorageManager>().Edit().propData; }
static const auto& Clothes() {
  return StaticDataService<PropConfigJsonDress>::Instance().GameData.propConfigDress;
}
static const auto& Collections() {
  return StaticDataService<WardrobeConfigJson>::Instance().GameData.propConfigWardrobe;
}

// The pointers lead into the table itself, so they hold only as long as its rows stay in place.
template <class T>
static std::vector<const T*> Rows(const Dict<std::string, T>& table) {
  std::vector<const T*> rows;
  rows.reserve(table.size());
  for (const auto& [id, row] : table) rows.push_back(&row);
  return rows;
}

int GamePropManager::GetItemCount(std::string_view id) const { return Goods().GetItemCount(id); }

void GamePropManager::AddItem(std::string_view id, int count, int star, PropSource source) {
  // An unknown id is logged by the lookup and arrives as null, which the other overload ignores:
  // no goods change and no event is raised.
  AddItem(GetItemConfig(id), count, star, source);
}

void GamePropManager::AddItem(const IPropItemConfig* config, int count, int star, PropSource source) {
  if (!config) return;
  const std::string& id = config->ConfigId();
  // What stacks is added up, so 5 on top of 10 makes 15. Anything else is set, so granting 1 twice
  // still leaves 1.
  RaiseChanged(*config,
               IsStackable(config->GetCategory()) ? EditGoods().AddItem(id, count)
                                                  : EditGoods().SetItem(id, count, star, source),
               count);
}

void GamePropManager::SetItem(std::string_view id, int count, int star) {
  // This sets the count even of what stacks. Listeners hear the new count and not the difference:
  // going from 10 to 4 reports 4.
  if (const IPropItemConfig* config = GetItemConfig(id))
    RaiseChanged(*config, EditGoods().SetItem(id, count, star), count);
}

// A listener that fails must not end a sale between the price and the goods.
void GamePropManager::RaiseChanged(const IPropItemConfig& config, const GamePropSaveItem& item, int count) {
  try {
    // The saved id may differ from the config's, since variants of a currency share one entry.
    // Both events are in one try: if the first throws, the second is skipped, while the change
    // itself stands.
    OnPropChanged(config.GetCategory(), item.id, count);
    OnPropChangedWithConfig(config, count);
  } catch (...) {
    LogUtil::LogError(this, "OnPropChanged", DescribeException(std::current_exception()));
  }
}

const IPropItemConfig* GamePropManager::GetItemConfig(std::string_view id) const {
  const IPropItemConfig* config = GameEntry::GetModule<GameConfigManager>().GetItemConfig(id);
  if (!config) LogUtil::LogError(this, "GetItemConfig", Format("PropConfig not find - {0}", id));
  return config;
}

std::vector<const PropItemConfig_Dress*> GamePropManager::GetDressConfigData(DressCategory category) const {
  return GameEntry::GetModule<GameConfigManager>().GetDressConfigData(category);
}

std::vector<const PropItemConfig_Dress*> GamePropManager::GetAllDressConfigList() const {
  return Rows(Clothes());
}

std::vector<const WardrobeCollectionConfig*> GamePropManager::GetAllCollectionConfigList() const {
  return Rows(Collections());
}

std::vector<const IPropItemConfig*> GamePropManager::GetAllBoosterConfigList() const {
  std::vector<const IPropItemConfig*> boosters;
  for (const auto& [id, row] : StaticDataService<PropConfigJson>::Instance().GameData.propConfig)
    if (row.category == PropCategory::WardrobeBooster) boosters.push_back(&row);
  return boosters;
}

const PropItemConfig_Dress* GamePropManager::GetDressConfigById(std::string_view id) const {
  // Unlike GetItemConfig, this doesn't log an unknown id but just returns null.
  return Clothes().Find(id);
}

const WardrobeCollectionConfig* GamePropManager::GetCollectionConfigById(std::string_view id) const {
  return Collections().Find(id);
}

const GamePropSaveItem* GamePropManager::GetItemSaveData(std::string_view id) const {
  return Goods().GetPropData(id);
}

int GamePropManager::GetSaveIndex(std::string_view id) const { return Goods().GetSaveIndex(id); }

PropBagData* GamePropManager::GetItemBagData(std::string_view id) {
  // An entry made earlier is found without going through the config. Only a new id takes the
  // longer way, which also logs when the id is unknown.
  if (PropBagData* known = bag_.Find(id)) return known;
  return GetItemBagData(GetItemConfig(id));
}

PropBagData* GamePropManager::GetItemBagData(const IPropItemConfig* config) {
  if (!config) return nullptr;
  // Indexing creates an empty entry for a new id, and its missing config shows that it has yet to
  // be filled. A filled entry is not built again, so callers that hold its pointer keep seeing the
  // same one.
  PropBagData& entry = bag_[config->ConfigId()];
  if (!entry.config) entry = PropBagData(config, &Goods());
  return &entry;
}

std::vector<PropBagData*> GamePropManager::GetDressBagData(DressCategory category) {
  std::vector<PropBagData*> entries;
  // Entries are made here for pieces the player doesn't own too, so the result covers the whole
  // category.
  for (const PropItemConfig_Dress* config : GetDressConfigData(category))
    entries.push_back(GetItemBagData(config));
  return entries;
}
