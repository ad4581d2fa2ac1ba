#include "game/items/rewards/rv_multiply_info.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(RvMultiplyConfig)
