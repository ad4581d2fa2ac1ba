/*
 * Gives the device's time, shifted by a stored number of seconds while debugging is enabled.
 */
#include "game/core/game_global_util.h"

#include "engine/device/preferences.h"
#include "game/core/settings.h"

DateTime GameGlobalUtil::Now() {
  const DateTime now = DateTime::Now();
  if (!DebugSettings::Instance().isEnabled) return now;
  return now.AddSeconds(Preferences::GetInt(SAVE_DATETIME));
}
