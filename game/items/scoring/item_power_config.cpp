#include "game/items/scoring/item_power_config.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(ItemPowerConfig)
TABLE_HOLDER(ItemPowerConfigJson)
REGISTER_TYPE(ItemPowerTagConfig)
TABLE_HOLDER(ItemPowerTagConfigJson)
