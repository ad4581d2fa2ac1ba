/*
 * Turns the fixed parts of a calendar time into the next moment that fits them.
 */
#include "game/services/notifications/calendar_trigger.h"

NotificationCalendarTrigger NotificationCalendarTrigger::HourOf(DateTime date) {
  return {date.Year(), date.Month(), date.Day(), date.Hour(), {}, {}};
}

NotificationCalendarTrigger NotificationCalendarTrigger::Exactly(DateTime date) {
  return {date.Year(), date.Month(), date.Day(), date.Hour(), date.Minute(), date.Second()};
}

TimeSpan NotificationCalendarTrigger::RepeatInterval() const {
  // The largest fixed part decides. These are plain lengths of time: a fixed month moves on by 365
  // days, whatever the year.
  if (year) return TimeSpan::FromDays(36500);  // never again
  if (month) return TimeSpan::FromDays(365);
  if (day) return TimeSpan::FromDays(30);
  if (hour) return TimeSpan::FromDays(1);
  if (minute) return TimeSpan::FromHours(1);
  return second ? TimeSpan::FromMinutes(1) : TimeSpan();
}

DateTime NotificationCalendarTrigger::TriggerTime(DateTime now) const {
  bool isFixed = false;
  // Below a fixed part everything begins anew; above it the present counts.
  const auto part = [&isFixed](const std::optional<int>& fixed, int present, int first) {
    isFixed |= fixed.has_value();
    return fixed ? *fixed : isFixed ? first : present;
  };
  // The order from year to second matters, because `part` remembers whether a larger part was
  // fixed. With only hour 20 fixed, at 21:30 on 5 May, this gives 5 May 20:00:00. That is past, so
  // a day is added: 6 May 20:00:00.
  const int y = part(year, now.Year(), 1), m = part(month, now.Month(), 1), d = part(day, now.Day(), 1);
  const int h = part(hour, now.Hour(), 0), min = part(minute, now.Minute(), 0),
            s = part(second, now.Second(), 0);
  const DateTime time(y, m, d, h, min, s);
  return time > now ? time : time + RepeatInterval();
}
