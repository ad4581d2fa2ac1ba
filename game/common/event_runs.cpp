/*
 * Matches one player's records with the calendar to tell which run is on for her now. Current
 * walks the runs by number and takes the first that fits, so a lower number wins. Latest and
 * IsAhead narrow that choice by what she has already begun.
 */
#include "game/common/event_runs.h"

#include <algorithm>

#include "game/core/basics/game_global_util.h"

static bool IsAnnounced(DateTime start) { return start.AddDays(-1) < GameGlobalUtil::Now(); }

const ScheduledRun* EventRuns::Current(const std::function<bool(const ScheduledRun&)>& mayBegin) const {
  const DateTime now = GameGlobalUtil::Now();
  const int latest = Latest();
  for (const ScheduledRun& run : EventSchedule::Runs(eventType_)) {
    const int number = run.config->ActivityIndex;
    const auto saved = std::ranges::find(begun_, number, &SavedRun::number);
    // No record yet: a dated run is open from a day before its start until its end, and numbers
    // must rise. With 3 as the latest, 2 is passed over and 4 may begin.
    if (saved == begun_.end()) {
      const bool isOn = run.IsFirst() || (IsAnnounced(run.start) && now < run.End());
      if (isOn && number > latest && mayBegin(run)) return &run;
    } else if (!saved->isOver && !IsAhead(*saved) && now < EndOf(eventType_, *saved)) {
      return &run;
    }
  }
  return nullptr;
}

bool EventRuns::IsAhead(const SavedRun& run) const { return !IsAnnounced(StartOf(eventType_, run)); }

// Records 3 and 5, with 5 still ahead, give 3, so run 4 isn't blocked.
int EventRuns::Latest() const {
  int latest = 0;
  for (const SavedRun& run : begun_)
    if (!IsAhead(run)) latest = std::max(latest, run.number);
  return latest;
}

int EventRuns::CountOfAhead() const {
  return int(std::ranges::count_if(begun_, [this](const SavedRun& run) { return IsAhead(run); }));
}

const ScheduledRun* EventRuns::Find(std::string_view eventType, int number) {
  const std::vector<ScheduledRun>& runs = EventSchedule::Runs(eventType);
  for (const ScheduledRun& run : runs)
    if (run.config->ActivityIndex == number) return &run;
  // A number that the calendar lacks borrows the length of the undated first run, while its start
  // comes from the record.
  return runs.empty() || !runs.front().IsFirst() ? nullptr : &runs.front();
}

DateTime EventRuns::StartOf(std::string_view eventType, const SavedRun& run) {
  const ScheduledRun* scheduled = Find(eventType, run.number);
  return !scheduled ? DateTime() : scheduled->IsFirst() ? run.start : scheduled->start;
}

DateTime EventRuns::EndOf(std::string_view eventType, const SavedRun& run) {
  const ScheduledRun* scheduled = Find(eventType, run.number);
  return scheduled ? StartOf(eventType, run).AddDays(scheduled->config->Duration) : DateTime();
}
