/*
 * Registers the four records of extra_configs.h with the engine's type information.
 */
#include "game/characters/figure/extra_configs.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(AttachmentUnderBoneConfiguration)
REGISTER_TYPE(ClothTarget)
REGISTER_TYPE(ClothTuningConfiguration)
REGISTER_TYPE(ExtraConfigs)
