/*
 * Puts RvMultiplyConfig into the type registry and does nothing else.
 */
#include "game/rewarded_video/rv_multiply_info.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(Game::RvStrategy::Multiplication::RvMultiplyConfig)
