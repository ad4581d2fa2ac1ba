/*
 * Supplies the texts for a photo: a random line from the watermark table, and a tag made from a
 * collection's name. Both return finished text in which table keys are already resolved.
 */
#include "game/photo/photo_words.h"

#include "engine/base/type_info.h"
#include "game/core/basics/random_tool.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"

REGISTER_TYPE(SelfieWatermarkConfig)
TABLE_HOLDER(SelfieWatermarkConfigJson)

std::string RandomPhotoWords() {
  std::vector<std::string> lines;
  for (const auto& [id, row] :
       StaticDataService<SelfieWatermarkConfigJson>::Instance().GameData.selfieWatermarkConfig)
    lines.push_back(row.photoWatermark);
  // The rows hold keys, so the draw is made among keys and only the drawn one is translated.
  return GameMultilingualModule::GetLocalizationText(ListUtil::GetRandomItem(lines));
}

// One word, however many its name has.
std::string CollectionTag(std::string_view sign, const std::string& collection) {
  const WardrobeCollectionConfig* config =
      GameEntry::GetModule<GamePropManager>().GetCollectionConfigById(collection);
  if (!config) return "";
  std::string name = config->GetName();
  // With the sign #, The Corner Office becomes #TheCornerOffice. The space put in front below lets
  // the tag follow directly on other text.
  std::erase(name, ' ');
  return " <b>" + std::string(sign) + name + "</b>";
}
