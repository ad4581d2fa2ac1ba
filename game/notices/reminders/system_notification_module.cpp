/*
 * Hands the reminders to the phone when the game is paused or quits, and withdraws them when it
 * starts or is resumed. What was scheduled is remembered as one comma-separated text of ids in the
 * preferences, so the next start can cancel it with nothing left in memory. Two sources of
 * reminders at the end enter themselves in the registry before the game runs.
 */
#include "game/notices/reminders/system_notification_module.h"

#include "engine/base/text.h"
#include "engine/device/preferences.h"
#include "game/common/reminders.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/services/external/external_manager.h"

GAME_MODULE(SystemNotificationModule)

static NotificationModule& Phone() { return *ExternalManager::Instance().notification; }

void SystemNotificationModule::OnApplicationPause(bool isPaused) {
  if (isPaused)
    Leave();
  else
    CancelAll();
}

void SystemNotificationModule::Leave() {
  // A pause may be followed by a quit: without this the second pass would overwrite the stored ids
  // while their notifications still wait.
  CancelAll();
  std::vector<std::string> ids;
  for (const SchedulingNotification& notification : Reminders::All(GameGlobalUtil::Now()).notifications) {
    Phone().ScheduleNotification(notification);
    ids.push_back(std::to_string(notification.id));
  }
  Preferences::SetText(PREFS_KEY_NOTIFICATION_IDS, Join(ids, ","));
  Preferences::Save();
}

void SystemNotificationModule::CancelAll() {
  const std::string ids = Preferences::GetText(PREFS_KEY_NOTIFICATION_IDS);
  if (ids.empty()) return;
  // "3,7" cancels 3 and 7; a part that doesn't parse as a number is passed over.
  for (const std::string& text : Split(ids, ','))
    if (std::int64_t id; ParseInt(text, id)) Phone().CancelNotification(static_cast<int>(id));
  Preferences::SetText(PREFS_KEY_NOTIFICATION_IDS, "");
  Preferences::Save();
}

// ---- the reminders that belong to no other area

static void AddDaily(ReminderList& list) {
  list.AddEvenings("txt_Notification_002", list.dailyFrom, list.now + TimeSpan::FromDays(7), false);
}
[[maybe_unused]] static const bool isDailyRegistered = Registry<Reminder>::Add({"Daily", AddDaily});

static void AddTests(ReminderList& list) {
  if (!SystemNotificationModule::IsDebugNotification || !DebugSettings::Instance().isEnabled) return;
  for (const int number : {1, 2, 3}) {
    // With the default of 5, the tests come 5, 10 and 15 minutes after now.
    const TimeSpan later = TimeSpan::FromMinutes(number * SystemNotificationModule::minutesBetweenTests);
    list.AddText(Format("Test Notification{0}", number),
                 NotificationCalendarTrigger::Exactly(list.now + later), false);
  }
}
[[maybe_unused]] static const bool areTestsRegistered = Registry<Reminder>::Add({"Test", AddTests});
