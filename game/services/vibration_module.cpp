#include "game/services/vibration_module.h"

#include "engine/base/type_info.h"
#include "game/core/game_entry.h"

REGISTER_TYPE(HapticSource)

using Game::Modules::Vibration::VibrationModule;
GAME_MODULE(VibrationModule, VibrationModule)
