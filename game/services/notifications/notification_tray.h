// NotificationTray: the phone's own list of notices, which outlives the game. On a desktop it is a file in the player's
// folder: what waits for its time, what has been shown, and whether the game may write there at all.
#pragma once
#include <string>
#include <vector>

#include "engine/base/date_time.h"
#include "engine/base/enumeration.h"
#include "engine/base/record.h"

ENUM(AuthorizationStatus, int, NotDetermined = 0, Denied = 1, Authorized = 2)

struct TrayNotice {
  int id = 0;
  std::string title, text;
  DateTime fireTime;  // local
  RECORD(id, title, text, fireTime)
};

struct TrayContent {
  AuthorizationStatus permission = AuthorizationStatus::NotDetermined;
  std::vector<TrayNotice> waiting, shown;
  int opened = 0;  // the notice that the player tapped to start the game; 0: none
  RECORD(permission, waiting, shown, opened)
};

struct NotificationTray {
  static std::string Path();
  static TrayContent Read();  // what is due by now counts as shown
  static void Write(const TrayContent& content);
};
