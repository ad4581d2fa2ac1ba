// The stylist level that opens each feature.
#pragma once
#include "game/core/tables/static_data.h"

struct FeatureOpenConfig : GameStaticData {
  bool enabled = false;  // else it never opens
  int openLevel = 0;
  RECORD_OF(GameStaticData, enabled, openLevel)
};
struct FeatureOpenConfigJson {
  Dict<std::string, FeatureOpenConfig> featureOpenConfigs;
  RECORD(featureOpenConfigs)
};
