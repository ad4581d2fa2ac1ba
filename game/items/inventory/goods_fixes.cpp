// Gives returning players what older versions of the game forgot.
#include "game/core/saving/storage_fixes.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_save_data.h"

static bool Owns(const StorageData& document, std::string_view id) {
  return document.propData->GetItemCount(id) > 0;
}

// Whoever owns a piece has its collection.
STORAGE_FIX(FixDressCollection, [](StorageData& document) {
  const auto& clothes = StaticDataService<PropConfigJsonDress>::Instance().GameData.propConfigDress;
  std::vector<std::string> collections;
  for (const GamePropSaveItem& item : document.propData->propList)
    if (const PropItemConfig_Dress* dress = clothes.Find(item.id); dress && !dress->collectionId.empty())
      collections.push_back(dress->collectionId);
  for (const std::string& id : collections)
    if (!Owns(document, id)) document.propData->AddItem(id, 1);
  return true;
})

// Pieces that came second in a maze or a fashion week, and were never handed out.
STORAGE_FIX(FixSprint21_MazeFW, [](StorageData& document) {
  constexpr std::pair<const char*, const char*> forgotten[] = {{"shoes_0142_01", "shirt_0089_01"},
                                                               {"earring_0088_01", "skirt_0044_01"},
                                                               {"earring_0051_01", "necklace_0056_01"}};
  for (const auto& [first, second] : forgotten)
    if (Owns(document, first)) document.propData->SetItem(second, 1, 1, PropSource::MissionReward);
  return true;
})
