// Moments at which the game fetches what a player is about to need (game/downloads). Each ends by itself, also without a
// network, and at once when everything is on the device.
#pragma once
#include <string>

#include "engine/base/task.h"
#include "game/assets/strategic/strategic_progress.h"

struct AssetMoments {
  // She looks at a mission's card: its client comes before everything else.
  static Task<> OnMissionInfoShowed(std::string missionId, Ref<StrategicProgress> progress);
  // It is hers to play now: all that it needs comes, then what the one after it needs.
  static Task<> OnMissionUnlocked(std::string missionId);
};
