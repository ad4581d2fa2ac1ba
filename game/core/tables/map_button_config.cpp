/*
 * Registers the row type and the holder of its table.
 */
#include "game/core/tables/map_button_config.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(MapButtonConfig)
TABLE_HOLDER(MapButtonConfigData)
