#include "game/photo/photo_words.h"

#include "engine/base/type_info.h"
#include "game/core/basics/random_tool.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(SelfieWatermarkConfig)
TABLE_HOLDER(SelfieWatermarkConfigJson)

std::string RandomPhotoWords() {
  std::vector<std::string> lines;
  for (const auto& [id, row] :
       StaticDataService<SelfieWatermarkConfigJson>::Instance().GameData.selfieWatermarkConfig)
    lines.push_back(row.photoWatermark);
  return GameMultilingualModule::GetLocalizationText(ListUtil::GetRandomItem(lines));
}
