// What she writes on her photo: one of the lines of selfieWatermarkConfig, by chance.
#pragma once
#include <string>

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
