// GameGlobalUtil: the one clock of the game. Every daily and timed rule reads Now.
#pragma once
#include <string>

#include "engine/base/date_time.h"
#include "engine/base/enumeration.h"

ENUM(WeekEnum, int, Sunday = 0, Monday = 1, Tuesday = 2, Wednesday = 3, Thursday = 4, Friday = 5,
     Saturday = 6)

struct GameGlobalUtil {
  // The preference that holds the seconds by which debugging shifts the clock.
  static constexpr const char* SAVE_DATETIME = "DateNowOff";

  static const DateTime DATE_MIN_VALUE;  // stands for a missing start; ten years within what a date can hold
  static const DateTime DATE_MAX_VALUE;

  static DateTime Now();                         // the device's local time; there is no server time
  static inline bool IsNewInstallation = false;  // the player has just begun
  static WeekEnum GetWeekDay(DateTime date);
  static std::string toCdLabel(TimeSpan span);  // "2d 5h"
};
