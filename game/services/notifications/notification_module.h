// NotificationModule: the notices that the phone shows while the game sleeps, and the player's leave to show them.
#pragma once
#include <string>

#include "engine/base/task.h"
#include "game/core/tables/settings.h"
#include "game/services/external/external_module.h"
#include "game/services/notifications/calendar_trigger.h"
#include "game/services/notifications/notification_tray.h"

struct SchedulingNotification {
  int id = 0;
  std::string title, text;
  NotificationCalendarTrigger trigger;
};

// Answers for the phone in a run without services; there nothing is shown.
struct MobileNotificationSimulationSettings : SimulationSettingsModule<MobileNotificationSimulationSettings> {
  ::AuthorizationStatus authInitStatus = ::AuthorizationStatus::NotDetermined;
  ::AuthorizationStatus authFetchStatus = ::AuthorizationStatus::Authorized;
  RECORD_OF(SettingsModule, authInitStatus, authFetchStatus)
};

class NotificationModule : public ExternalModule {
 public:
  ::AuthorizationStatus AuthorizationStatus() const;
  Task<::AuthorizationStatus> RequestAuthorizationAsync();  // by the phone's own question
  void OpenNotificationSettings();                          // of the phone, for who has said no before

  void ScheduleNotification(const SchedulingNotification& notification);  // in place of one with the same id
  void CancelNotification(int id);                                        // whether it waits or was shown

 private:
  bool wasAsked_ = false;
};
