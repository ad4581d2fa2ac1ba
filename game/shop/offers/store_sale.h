// StoreSale: for some days each pack holds more gems. The first sale begins when the player reaches its level, later ones
// by the calendar.
#pragma once
#include "engine/base/date_time.h"
#include "engine/base/record.h"

struct StoreSaleSaveData {
  int lastPlayedIndex = 0;     // of the last sale that ran for her
  std::int64_t startDate = 0;  // of the first one, in ticks of the game's clock
  bool IsFlyed = false;        // the button of the present sale has come to its place at home
  bool openOldUser = false;    // whatever her level is
  SAVED_RECORD(lastPlayedIndex, startDate, IsFlyed, openOldUser)
};

struct StoreSale {
  static bool IsRunning();  // the first question begins the first sale
  static DateTime EndDate();
};
