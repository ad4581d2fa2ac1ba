// SettingsUtil: the player's device settings. So far what the device alone decides when the game starts.
#pragma once
#include "game/core/saving/storage_data.h"

struct SettingsUtil {
  static void InitSettings();  // good phones draw finely and 60 times a second, others 30 times
  static void UpdateTargetFPS(int framesPerSecond);
  static void UpdateQualityLevel(QualityLevel level);
};
