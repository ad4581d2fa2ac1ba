// What analytics learn about the downloads ahead of need. A level is told once, and only when it is higher than those before.
#pragma once
#include "game/downloads/ahead/event_assets.h"

struct GroupDownloadAnalytics {
  static void SendBgDownloadStart();  // once in the life of an installation
  static void SendLevelDownloadStart(int level);
  static void SendLevelDownloadEnd(int level, bool isSuccessful);
  static void SendLiveOpsDownloadStart(const EventEntry& entry);
  static void SendLiveOpsDownloadEnd(const EventEntry& entry, bool isSuccessful);
};
