// SystemNotificationModule: leaves the reminders with the phone when the player goes, and takes them back when she returns.
// Their ids are remembered, also for a game that was ended meanwhile.
#pragma once
#include "game/core/start/framework_module.h"

class SystemNotificationModule : public FrameworkModule {
 public:
  static constexpr const char* PREFS_KEY_NOTIFICATION_IDS = "game_local_notif_ids";

  static inline bool IsDebugNotification = false;  // also three tests, so many minutes apart
  static inline int minutesBetweenTests = 5;

  void InitModule() override { CancelAll(); }
  void OnApplicationPause(bool isPaused) override;
  void OnApplicationQuit() override { Leave(); }

 private:
  static void Leave();
  static void CancelAll();
};
