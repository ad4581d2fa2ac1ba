#include "game/core/tables/feature_open_config.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(FeatureOpenConfig)
TABLE_HOLDER(FeatureOpenConfigJson)
