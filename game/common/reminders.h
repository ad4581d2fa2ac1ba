// Reminders: what the phone tells the player while she is away. The whole list is made when she leaves and taken back when
// she returns. A feature adds its own:
//
//   static void AddChallenge(ReminderList& list) {
//     if (IsRunning()) list.AddExactly("txt_Notification_002", EndOfChallenge());
//   }
//   static const bool isRegistered = Registry<Reminder>::Add({"OOTD", AddChallenge});
#pragma once
#include <string>
#include <vector>

#include "game/core/tables/place_config.h"
#include "game/services/notifications/notification_module.h"

class ReminderList {
 public:
  explicit ReminderList(DateTime now) : now(now), dailyFrom(now) {}

  const DateTime now;
  DateTime dailyFrom;  // before that there is no present of the day to speak of

  // In the evenings between both dates there is one reminder at most: the first that asks, unless a later one covers it.
  void AddEvenings(const std::string& textKey, DateTime from, DateTime to, bool isCovering);
  void AddExactly(const std::string& textKey, DateTime date);  // beside the others
  void AddText(const std::string& text, const NotificationCalendarTrigger& trigger, bool isCovering);

  std::vector<SchedulingNotification> notifications;
  static std::vector<DateTime> Evenings(DateTime from, DateTime to);  // each 20:00 between them
};

struct Reminder {
  std::string_view name;
  void (*add)(ReminderList& list);
  auto Place() const { return PlaceConfig::Of(std::string(name), &PlaceConfig::reminders); }
};

struct Reminders {
  static ReminderList All(DateTime now);
};
