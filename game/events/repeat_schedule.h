// RepeatSchedule: modes that open for some hours on certain days of the week. Each names them in an activityRepeatSchedule.txt
// of its folder in content/tables.
#pragma once
#include <optional>
#include <string>

#include "game/core/basics/game_global_util.h"
#include "game/core/start/registry.h"
#include "game/core/tables/static_data.h"
#include "game/events/timed_event.h"

struct RepeatScheduleConfig : GameStaticData {
  std::string startDate;  // the first opening; each later one has its time of day
  std::string endDate;    // none: it goes on for ever
  WeekEnum startDateDay = WeekEnum::Sunday;
  int eventDuration = 0;  // minutes
  GameEventType eventType = GameEventType::None;
  RECORD_OF(GameStaticData, startDate, endDate, startDateDay, eventDuration, eventType)
};
struct RepeatScheduleConfigJson {
  Dict<std::string, RepeatScheduleConfig> activityRepeatSchedule;
  RECORD(activityRepeatSchedule)
};

struct EventWindow {
  DateTime start;
  int minutes = 0;
  DateTime End() const { return start + TimeSpan::FromMinutes(minutes); }
};

// A running event with a task in "What I wear today" or in the tournament opens the mode every day, also again.
struct RepeatWish {
  bool (*isFor)(GameEventType mode);
};

struct RepeatSchedule {
  // The window that is open now. None either when the mode's last run ended after it had opened: it has had its turn.
  static std::optional<EventWindow> TryGetOpenInfo(GameEventType mode, DateTime lastEndTime);
  // For who has had so many: the first begins with her level, whatever the time, and the second needn't wait for its end.
  static std::optional<EventWindow> NextAfter(int count, GameEventType mode, std::int64_t lastEndTime);
  // The quick contest comes round as often as its window allows.
  static std::optional<EventWindow> TryGetOpenInfoForContestFast(DateTime lastEndTime);
  // After a run that ended then, and within a week; the largest date: none.
  static DateTime NextOpening(GameEventType mode, DateTime lastEndTime);
  static int GetDefaultDuration(GameEventType mode);  // minutes; 0: it never opens
  static TimeSpan Longest(GameEventType mode);        // of its windows

  static bool HasTaskIn(GameEventType mode, const IEvent& event);
};
