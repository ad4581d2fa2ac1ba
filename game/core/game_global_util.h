// GameGlobalUtil: the one clock of the game. Every daily and timed rule reads Now.
#pragma once
#include "engine/base/date_time.h"

class GameGlobalUtil {
 public:
  // The preference that holds the seconds by which debugging shifts the clock.
  static constexpr const char* SAVE_DATETIME = "DateNowOff";

  static DateTime Now();  // the device's local time; there is no server time
};
