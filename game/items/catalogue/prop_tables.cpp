/*
 * Registers the row types and the table holder for props.
 */
#include "game/items/catalogue/prop_tables.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(RewardGroupData)
REGISTER_TYPE(RewardSourceData)
REGISTER_TYPE(PlayerBagDefaultData)
TABLE_HOLDER(PropConfigJson)
