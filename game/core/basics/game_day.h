// GameDay: the days by which presents come. One begins at midnight on the player's own clock, or some hours later. Only dates
// are compared, never spans of 24 hours: a night of 23 or 25 hours begins one day, and so does one on a plane.
#pragma once
#include "game/core/basics/game_global_util.h"

struct GameDay {
  static DateTime Start(int hour = 0) {  // of the present one
    const TimeSpan late = TimeSpan::FromHours(hour);
    return (GameGlobalUtil::Now() - late).Date() + late;
  }
  static DateTime Next(int hour = 0) { return Start(hour) + TimeSpan::FromDays(1); }
};
