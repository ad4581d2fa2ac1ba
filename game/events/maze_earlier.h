// Until the first maze is over, no event by the calendar begins. Who has all its clothes may end it early, when another event
// could run that is still worth beginning. The maze tells here when that was (game/events/maze).
#pragma once
#include "engine/base/date_time.h"

struct ScheduledRun;

struct MazeEarlier {
  static constexpr int MIN_HOURS = 48;            // that must be left of the other event
  static inline DateTime (*endedAt)() = nullptr;  // the smallest date: she never did
  // Whether this run may begin, as far as first runs are concerned.
  static bool IsDateValid(const ScheduledRun& run);
  // Whether it could begin now if the first maze ended.
  static bool IsWorthBeginning(const ScheduledRun& run);
};
