// FirstWeek: what other features ask of the presents of the first week. game/events/first_week defines it.
#pragma once

struct FirstWeek {
  static bool IsOver();  // she has taken all of them
};
