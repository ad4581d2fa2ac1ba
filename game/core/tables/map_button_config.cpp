#include "game/core/tables/map_button_config.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(Game::Config::MapButtonConfig)
TABLE_HOLDER(Game::Config::MapButtonConfigData)
