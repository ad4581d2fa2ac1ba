// The calendar of timed events, from content/tables/activityScheduleConfig.txt and the events' own folders beside it. Each
// kind numbers its runs from 1. The first one has no date: it begins when the player is ready for it.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/date_time.h"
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

struct ScheduledRun {
  const ActivityScheduleConfig* config;
  DateTime start;  // the smallest date for the first run
  bool IsFirst() const { return config->StartDate.empty(); }
  DateTime End() const { return start.AddDays(config->Duration); }
};

struct EventSchedule {
  // In the order of their numbers, without those that the publisher has switched off.
  static const std::vector<ScheduledRun>& Runs(std::string_view eventType);

  // Which run of an event that goes round comes next, from 1; 0 while there is no such event. The events define it.
  static inline std::function<int(const std::string& eventType)> NextRun;
};
