/*
 * Registers the weight rows and the holders of their two tables.
 */
#include "game/items/rewards/reward_weight_config.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(BoosterWeightConfig)
TABLE_HOLDER(BoosterWeightConfigJson)
REGISTER_TYPE(ItemCategoryWeightConfig)
TABLE_HOLDER(ItemCategoryWeightConfigJson)
