// NotificationCalendarTrigger: when a notice is shown, by the parts of the calendar that are fixed. {.hour = 20} is the next
// evening at 8; with a date too it is that evening. What lies in the past moves on by the largest part that was fixed.
#pragma once
#include <optional>

#include "engine/base/date_time.h"

struct NotificationCalendarTrigger {
  std::optional<int> year, month, day, hour, minute, second;

  static NotificationCalendarTrigger HourOf(DateTime date);
  static NotificationCalendarTrigger Exactly(DateTime date);

  TimeSpan RepeatInterval() const;
  DateTime TriggerTime(DateTime now) const;
  friend bool operator==(const NotificationCalendarTrigger&, const NotificationCalendarTrigger&) = default;
};
