// The runs of timed events, from content/tables/activityScheduleConfig.txt.
#pragma once
#include <functional>
#include <string>

#include "game/core/tables/static_data.h"

struct ActivityScheduleConfig : GameStaticData {
  std::string eventType;
  int ActivityIndex = 0, Duration = 0;  // days
  std::string StartDate;                // none: on the player's own clock
  std::string SubEvents;
  RECORD_OF(GameStaticData, eventType, ActivityIndex, Duration, StartDate, SubEvents)
};
struct ActivityScheduleConfigJson {
  Dict<std::string, ActivityScheduleConfig> activityScheduleConfig;
  RECORD(activityScheduleConfig)
};

struct EventSchedule {
  // Which run of an event that goes round comes next, from 1; 0 while there is no such event. The events define it.
  static inline std::function<int(const std::string& eventType)> NextRun;
};
