// StageGates: what of the game is open to a player who is still being shown around.
#pragma once
#include <vector>

#include "game/common/guides.h"
#include "game/core/saving/new_ftue_save_data.h"

struct StageGates {
  static void Open(const std::vector<EFtueStageType>& stages);
  // After anything that may have changed them: her level, a guide's end, or `moment`.
  static void Follow(EFtueTriggerType moment = EFtueTriggerType::None);
  static void OpenAll();
};
