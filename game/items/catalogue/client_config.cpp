/*
 * Registers the client record and sets up the holder of its table.
 */
#include "game/items/catalogue/client_config.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(ClientConfig)
TABLE_HOLDER(ClientConfigJson)
