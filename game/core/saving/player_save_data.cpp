#include "game/core/saving/player_save_data.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(PlayerSaveData)
