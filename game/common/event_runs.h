// EventRuns: the life of the calendar's runs for one player, the same for all events. A run is announced a day before it begins.
// What has begun for her stays until its end, whatever other events begin later, and is taken up again by its record. What was
// settled never comes back, nor does anything before the latest run. What she began while her clock was ahead waits for its date,
// and holds up nothing until then.
//
//   const EventRuns runs("Maze", {{.number = 3}});                          // that her document knows
//   const ScheduledRun* run = runs.Current([](const ScheduledRun& next) {   // null: none is on
//     return MayBegin(next);                                                // asked of those that are new to her
//   });
#pragma once
#include "game/common/event_schedule.h"

struct SavedRun {
  int number = 0;       // in the calendar
  DateTime start;       // of a first run, which has no date there
  bool isOver = false;  // its end was settled
};

class EventRuns {
 public:
  EventRuns(std::string_view eventType, std::vector<SavedRun> begun)
      : eventType_(eventType), begun_(std::move(begun)) {}

  const ScheduledRun* Current(const std::function<bool(const ScheduledRun&)>& mayBegin) const;
  int Latest() const;        // number of the last one that has begun; 0: none
  int CountOfAhead() const;  // whose date is still to come

  static const ScheduledRun* Find(std::string_view eventType,
                                  int number);  // else the first run; null: there is none
  // The smallest date when the calendar has lost it.
  static DateTime StartOf(std::string_view eventType, const SavedRun& run);
  static DateTime EndOf(std::string_view eventType, const SavedRun& run);

 private:
  bool IsAhead(const SavedRun& run) const;
  std::string eventType_;  // as the calendar has it
  std::vector<SavedRun> begun_;
};
