/*
 * Finds a feature's row by the name of its enumerator, so renaming one without its row turns the
 * answer into -1.
 */
#include "game/core/tables/feature_open_config.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(FeatureOpenConfig)
TABLE_HOLDER(FeatureOpenConfigJson)

int OpenLevelOf(FeatureID feature) {
  constexpr int never = 10000;
  const auto& rows = StaticDataService<FeatureOpenConfigJson>::Instance().GameData.featureOpenConfigs;
  const FeatureOpenConfig* row = rows.Find(NameOf(feature));
  return !row ? -1 : row->enabled ? row->openLevel : never;
}
