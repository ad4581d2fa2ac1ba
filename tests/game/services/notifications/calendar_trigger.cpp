/*
 * Checks the moment that a calendar trigger works out from a given present: each row holds a
 * trigger, a present and the time expected, and times are compared as printed text so that a
 * failure can be read.
 */
#include "game/services/notifications/calendar_trigger.h"

#include <gtest/gtest.h>

TEST(CalendarTrigger, FiresAtTheNextMomentThatFits) {
  const DateTime now(2026, 3, 1, 19, 59, 59);
  // The answer lies after the present, not at it: asked at 20:00:00 sharp, the trigger for hour 20
  // names the next day.
  const struct {
    NotificationCalendarTrigger trigger;
    DateTime now, time;
  } cases[] = {{{.hour = 20}, now, DateTime(2026, 3, 1, 20)},
               {{.hour = 20}, DateTime(2026, 3, 1, 20), DateTime(2026, 3, 2, 20)},
               {{.minute = 30}, now, DateTime(2026, 3, 1, 20, 30)},
               {{.year = 2026, .month = 3, .day = 5, .hour = 20}, now, DateTime(2026, 3, 5, 20)},
               {NotificationCalendarTrigger::Exactly(DateTime(2026, 3, 1, 21, 5, 7)), now,
                DateTime(2026, 3, 1, 21, 5, 7)}};
  for (const auto& [trigger, present, time] : cases)
    EXPECT_EQ(PrintText(trigger.TriggerTime(present)), PrintText(time));
  // What is fixed to a date that has passed never comes.
  EXPECT_GT(NotificationCalendarTrigger::HourOf(DateTime(2026, 2, 1, 20)).TriggerTime(now).Year(), 2100);
}
