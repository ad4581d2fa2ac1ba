// Gives returning players what older versions of the game forgot.
#include "game/items/inventory/goods_fixes.h"

#include "game/core/saving/storage_fixes.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/wardrobe_save_data.h"

static const Dict<std::string, PropItemConfig_Dress>& Clothes() {
  return StaticDataService<PropConfigJsonDress>::Instance().GameData.propConfigDress;
}

// An entry whose count is 0 is not owned, even though it is still in the list.
bool GoodsFixes::Owns(const StorageData& document, std::string_view id) {
  return document.propData->GetItemCount(id) > 0;
}

bool GoodsFixes::AddCollection(StorageData& document, std::string_view id) {
  const auto& collections = StaticDataService<WardrobeConfigJson>::Instance().GameData.propConfigWardrobe;
  // Because what is owned is refused, a second call for the same id changes nothing and returns
  // false.
  if (!collections.Find(id) || Owns(document, id)) return false;
  // This writes to the document that is being fixed and not through GamePropManager, so no change
  // event is raised.
  document.propData->AddItem(id, 1);
  return true;
}

bool GoodsFixes::AddPiece(StorageData& document, std::string_view id, PropSource source) {
  const PropItemConfig_Dress* piece = Clothes().Find(id);
  if (!piece || Owns(document, id)) return false;
  document.propData->SetItem(id, 1, 1, source);
  document.wardrobe->AddNew(id);
  // The result is ignored: the collection may be there already, and the return value speaks of the
  // piece alone.
  AddCollection(document, piece->collectionId);
  return true;
}

// Whoever owns a piece has its collection.
STORAGE_FIX(FixDressCollection, [](StorageData& document) {
  // The ids are gathered first because AddCollection can append to propList, which would
  // invalidate the iterators of a loop over it. Two pieces of one collection list its id twice,
  // and the second call then finds it owned.
  std::vector<std::string> collections;
  for (const GamePropSaveItem& item : document.propData->propList)
    if (const PropItemConfig_Dress* dress = Clothes().Find(item.id))
      collections.push_back(dress->collectionId);
  for (const std::string& id : collections) GoodsFixes::AddCollection(document, id);
  return true;
})

// Pieces that came second in a maze or a fashion week, and were never handed out.
STORAGE_FIX(FixSprint21_MazeFW, [](StorageData& document) {
  constexpr std::pair<const char*, const char*> forgotten[] = {{"shoes_0142_01", "shirt_0089_01"},
                                                               {"earring_0088_01", "skirt_0044_01"},
                                                               {"earring_0051_01", "necklace_0056_01"}};
  // Owning the first piece of a pair is what entitles her to the second. Each pair stands alone,
  // and AddPiece passes over a second piece that she already has, so a player with shoes_0142_01
  // and shirt_0089_01 gets nothing from the first pair.
  for (const auto& [first, second] : forgotten)
    if (GoodsFixes::Owns(document, first)) GoodsFixes::AddPiece(document, second, PropSource::MissionReward);
  return true;
})
