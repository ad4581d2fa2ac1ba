/*
 * Collects the notifications that are to be scheduled. Reminders::All lets each registered
 * Reminder add to one list; AddEvenings and AddExactly turn dates into triggers, and both end in
 * AddText, which keeps one notification for each trigger.
 */
#include <algorithm>

#include "game/common/reminders.h"
#include "game/core/start/unowned.h"
#include "game/core/tables/multilingual_module.h"

static constexpr int eveningHour = 20;

// Both limits are excluded. From Monday 21:00 to Wednesday 20:00 only Tuesday 20:00 remains:
// Monday's evening has passed and Wednesday's equals the end.
std::vector<DateTime> ReminderList::Evenings(DateTime from, DateTime to) {
  std::vector<DateTime> evenings;
  // Starts at midnight, so that the evening of the first day is considered as well.
  for (DateTime day = from.Date(); day < to; day = day + TimeSpan::FromDays(1)) {
    const DateTime evening = day + TimeSpan::FromHours(eveningHour);
    if (evening > from && evening < to) evenings.push_back(evening);
  }
  return evenings;
}

void ReminderList::AddEvenings(const std::string& textKey, DateTime from, DateTime to, bool isCovering) {
  for (const DateTime evening : Evenings(from, to))
    AddText(GameMultilingualModule::GetLocalizationText(textKey),
            NotificationCalendarTrigger::HourOf(evening), isCovering);
}

void ReminderList::AddExactly(const std::string& textKey, DateTime date) {
  AddText(GameMultilingualModule::GetLocalizationText(textKey), NotificationCalendarTrigger::Exactly(date),
          false);
}

// For a trigger already taken, the first text stays unless isCovering is set. So the order in
// which the reminders are added decides between texts for the same evening.
void ReminderList::AddText(const std::string& text, const NotificationCalendarTrigger& trigger,
                           bool isCovering) {
  const auto present = std::ranges::find(notifications, trigger, &SchedulingNotification::trigger);
  if (present == notifications.end())
    notifications.push_back({.text = text, .trigger = trigger});
  else if (isCovering)
    present->text = text;
}

static const bool isAsked = Registry<Unowned>::Add(
    {"reminders", [] { return PlaceConfig::Without<Reminder>(&PlaceConfig::reminders); }});

ReminderList Reminders::All(DateTime now) {
  ReminderList list(now);
  for (const Reminder& reminder : Registry<Reminder>::All()) reminder.add(list);
  // Numbered from 1 when the list is complete, so the ids follow the order in it and are not fixed
  // to a particular reminder.
  int id = 0;
  for (SchedulingNotification& notification : list.notifications) notification.id = ++id;
  return list;
}
