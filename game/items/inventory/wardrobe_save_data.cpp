#include "game/items/inventory/wardrobe_save_data.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(WardrobeSaveData)
