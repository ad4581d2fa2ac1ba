#include "game/dressup/dressup_save_data.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(DressupSaveData)
