// What she writes on her photo: one of the lines of selfieWatermarkConfig, by chance.
#pragma once
#include <string>
#include <string_view>

#include "game/core/tables/static_data.h"

struct SelfieWatermarkConfig : GameStaticData {
  std::string photoWatermark;  // key of its text
  RECORD_OF(GameStaticData, photoWatermark)
};
struct SelfieWatermarkConfigJson {
  Dict<std::string, SelfieWatermarkConfig> selfieWatermarkConfig;
  RECORD(selfieWatermarkConfig)
};

std::string RandomPhotoWords();  // in her language
// " #The Corner Office", in bold; empty without such a collection.
std::string CollectionTag(std::string_view sign, const std::string& collection);
