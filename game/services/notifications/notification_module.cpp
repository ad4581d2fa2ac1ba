/*
 * Schedules and cancels notices by editing the tray's file, and keeps the player's permission
 * there too. Each change reads the whole tray, alters it and writes it back. In a simulated run
 * the tray is left alone: permission comes from the simulation settings, and scheduling ends with
 * a line in the log.
 */
#include "game/services/notifications/notification_module.h"

#include "engine/base/type_info.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/device/native_binding.h"
#include "game/core/log/log_util.h"
#include "game/core/tables/multilingual_module.h"
#include "game/services/external/service_line.h"

REGISTER_TYPE(MobileNotificationSimulationSettings)

AuthorizationStatus NotificationModule::AuthorizationStatus() const {
  if (!ServiceLine::IsSimulated()) return NotificationTray::Read().permission;
  const auto* simulation = MobileNotificationSimulationSettings::SettingsInstance();
  const MobileNotificationSimulationSettings settings =
      simulation ? *simulation : MobileNotificationSimulationSettings();
  // Before the question the initial status counts, afterwards the fetched one, so both states can
  // be tried without a phone.
  return wasAsked_ ? settings.authFetchStatus : settings.authInitStatus;
}

Task<AuthorizationStatus> NotificationModule::RequestAuthorizationAsync() {
  wasAsked_ = true;
  // Inside the class this name is the method above, not an empty value of the type. As wasAsked_
  // is set by now, it answers authFetchStatus.
  if (ServiceLine::IsSimulated()) co_return AuthorizationStatus();
  const auto text = [](std::string_view key) { return GameMultilingualModule::GetLocalizationText(key); };
  TaskSource<int> answer;
  NativeBinding::Instance().ShowAlertView(
      text("txt_Notification_Permission_Title"), text("txt_Notification_Permission_Info"), text("txt_Yes"),
      text("txt_No"), "", [answer](int index) mutable { answer.Succeed(index); });
  TrayContent tray = NotificationTray::Read();
  // Only index 0 gives leave; any other answer is kept as Denied.
  tray.permission =
      co_await answer.Task() == 0 ? AuthorizationStatus::Authorized : AuthorizationStatus::Denied;
  NotificationTray::Write(tray);
  co_return tray.permission;
}

void NotificationModule::OpenNotificationSettings() {
  NativeBinding::Instance().OpenAppSettings(NativeSettingsType::Notification);
}

void NotificationModule::ScheduleNotification(const SchedulingNotification& notification) {
  const DateTime time = notification.trigger.TriggerTime(GameGlobalUtil::Now());
  LogUtil::LogDebug(typeid(*this), "ScheduleNotification",
                    Format("{0}, {1}: {2}", notification.id, PrintText(time), notification.text));
  if (ServiceLine::IsSimulated()) return;
  // This has to come before the Read below. Cancelling writes the tray itself, and a copy read
  // earlier would bring the old notice back.
  CancelNotification(notification.id);
  TrayContent tray = NotificationTray::Read();
  tray.waiting.push_back({notification.id, notification.title, notification.text, time});
  NotificationTray::Write(tray);
}

void NotificationModule::CancelNotification(int id) {
  if (ServiceLine::IsSimulated()) return;
  TrayContent tray = NotificationTray::Read();
  const auto hasId = [id](const TrayNotice& notice) { return notice.id == id; };
  // Added up, not joined by ||, which would skip the second list after a hit in the first. The
  // file is written only if something was removed.
  if (std::erase_if(tray.waiting, hasId) + std::erase_if(tray.shown, hasId) > 0)
    NotificationTray::Write(tray);
}
