#include "game/items/rewards/reward_weight_config.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(_Game::BoosterWeightConfig)
TABLE_HOLDER(_Game::BoosterWeightConfigJson)
REGISTER_TYPE(_Game::ItemCategoryWeightConfig)
TABLE_HOLDER(_Game::ItemCategoryWeightConfigJson)
