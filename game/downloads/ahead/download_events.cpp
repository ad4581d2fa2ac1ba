/*
 * Reports the downloads ahead of need to analytics. The start of the background download and the
 * level events pass through IsHigherThanBefore, which keeps the highest number told so far in
 * Preferences, under a key for each kind. Events of timed runs have no such filter and are sent at
 * each call.
 */
#include "game/downloads/ahead/download_events.h"

#include "engine/device/preferences.h"
#include "game/core/analytics/game_analytics.h"

// Levels 7, 5 and 8 in turn let 7 and 8 through, since an equal or lower one is dropped.
static bool IsHigherThanBefore(const char* key, int level) {
  if (level <= Preferences::GetInt(key)) return false;
  Preferences::SetInt(key, level);
  return true;
}

void GroupDownloadAnalytics::SendBgDownloadStart() {
  // The fixed 1 makes the filter a switch: once it is stored, 1 is no longer higher.
  if (IsHigherThanBefore("SendBgDownload", 1)) GameAnalytics::LogEvent("bg_download_start");
}

void GroupDownloadAnalytics::SendLevelDownloadStart(int level) {
  if (IsHigherThanBefore("SendLevelDownloadStart", level))
    GameAnalytics::LogEvent("level_download_start", {{"assetsLevel", std::to_string(level)}});
}

void GroupDownloadAnalytics::SendLevelDownloadEnd(int level, bool isSuccessful) {
  // The first outcome uses the level up. If level 12 fails and succeeds later, only the failure is
  // told.
  if (IsHigherThanBefore("SendLevelDownloadEND", level))
    GameAnalytics::LogEvent("level_download_end",
                            {{"assetsLevel", std::to_string(level)}, {"status", isSuccessful ? "1" : "0"}});
}

void GroupDownloadAnalytics::SendLiveOpsDownloadStart(const EventEntry& entry) {
  GameAnalytics::LogEvent("liveops_download_start",
                          {{"eventType", entry.eventId}, {"eventIndex", entry.index}});
}

void GroupDownloadAnalytics::SendLiveOpsDownloadEnd(const EventEntry& entry, bool isSuccessful) {
  GameAnalytics::LogEvent(
      "liveops_download_end",
      {{"eventType", entry.eventId}, {"eventIndex", entry.index}, {"status", isSuccessful ? "1" : "0"}});
}
