// FirstWeek: what other features ask of the presents of the first week. game/events/first_week defines it.
#pragma once

struct FirstWeek {
  static bool HasBegun();  // she has taken the first of them
  static bool IsOver();    // and all others
};
