/*
 * Gives the game's time, shifted by a stored number of seconds while the debug settings are
 * enabled.
 */
#include "game/core/basics/game_global_util.h"

#include "engine/device/preferences.h"
#include "game/core/saving/offer_timer.h"
#include "game/core/tables/settings.h"

const DateTime GameGlobalUtil::DATE_MIN_VALUE = DateTime(11, 1, 1);
// The last tick of the year 9989.
const DateTime GameGlobalUtil::DATE_MAX_VALUE = DateTime(DateTime(9990, 1, 1).ticks - 1);

DateTime GameGlobalUtil::Now() {
  const DateTime now = DateTime::Now();
  if (!DebugSettings::Instance().isEnabled) return now;
  return now.AddSeconds(Preferences::GetInt(SAVE_DATETIME));
}

// A plain cast, so WeekEnum has to keep the numbers of DayOfWeek.
WeekEnum GameGlobalUtil::GetWeekDay(DateTime date) { return static_cast<WeekEnum>(date.DayOfWeek()); }

std::string GameGlobalUtil::toCdLabel(TimeSpan span) { return Timer::GetExpireTimeByTimeSpan(span); }
