// GameGlobalUtil: the one clock of the game. Every daily and timed rule reads Now.
#pragma once
#include "engine/base/date_time.h"

class GameGlobalUtil {
 public:
  static constexpr const char* SAVE_DATETIME = "DateNowOff";  // preference: seconds that debugging adds to the clock

  static DateTime Now();  // the device's local time; there is no server time
};
