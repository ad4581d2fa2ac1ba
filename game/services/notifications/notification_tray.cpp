/*
 * Keeps the notices in a JSON file and sorts them by time whenever they are read. Write hands its
 * text to the disk writer and returns; Read first waits for that writer, so it sees the latest
 * write.
 */
#include "game/services/notifications/notification_tray.h"

#include <algorithm>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/device/disk_writer.h"
#include "engine/device/files.h"
#include "game/core/basics/game_global_util.h"

REGISTER_TYPE(TrayNotice)
REGISTER_TYPE(TrayContent)

std::string NotificationTray::Path() { return GameFolders().persistent + "/notifications.json"; }

TrayContent NotificationTray::Read() {
  TrayContent content;
  std::string text;
  DiskWriter::Wait();  // for what was written just now
  if (Files::Read(Path(), text)) Guarded("notifications.json", [&] { ReadJson(text, content); });
  // At 12:00, notices for 11:00, 13:00 and 12:00 leave only 13:00 waiting. `due` points into
  // `waiting`, so its notices are copied before they are erased. The file itself keeps the old
  // lists until somebody writes.
  const auto due = std::ranges::stable_partition(
      content.waiting, [](const TrayNotice& notice) { return notice.fireTime > GameGlobalUtil::Now(); });
  content.shown.insert(content.shown.end(), due.begin(), due.end());
  content.waiting.erase(due.begin(), due.end());
  return content;
}

void NotificationTray::Write(const TrayContent& content) {
  DiskWriter::Run(
      [text = WriteJson(content, 2)](std::string& error) { return Files::Write(Path(), text, &error); });
}
