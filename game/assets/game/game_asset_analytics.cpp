/*
 * Listens to the asset system and turns downloads, pauses and changes of the network into
 * analytics events. Each start is also offered to ProgressLines. Only starts by load that have an
 * id are stamped in byLoadStartTimes_, and an end is judged by that stamp: with one it is reported
 * with its delay, without one only a failure is. So the start has to be told before the end.
 */
#include "game/assets/game/game_asset_analytics.h"

#include <algorithm>

#include "game/assets/game/progress_lines.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/basics/game_global_util.h"

// Cut to 92 bytes, not characters; a shorter text passes whole.
static std::string ReasonOf(const DownloadInfo& info) {
  return info.ToWebRequestError("unknown").substr(0, GameAssetAnalytics::longestText);
}

static bool HasSucceeded(const DownloadInfo& info) {
  return info.LastResult() && info.LastResult()->Status == AsyncResultStatus::Succeeded;
}

static void TellLine(const DownloadInfo& info) {
  struct Line {
    const char* mark;
    Color color;
  };
  static const Dict<DownloadTriggerMode, Line> lines{
      {DownloadTriggerMode::InBackground, {"[D][b] ", {1, 0, 1, 1}}},
      {DownloadTriggerMode::ByRequest, {"[D](r) ", {0, 1, 1, 1}}},
      {DownloadTriggerMode::ByLoad, {"[D](l) ", {1, 0.66f, 0.53f, 1}}}};
  // Each trigger mode that can arrive needs a row above, as the found line is used without a
  // check.
  const Line& line = *lines.Find(info.TriggerMode());
  ProgressLines::Tell(line.mark + info.Id(), info.AttemptProgress(), line.color);
}

void GameAssetAnalytics::OnDownloadWillStart(const DownloadInfo& info) {
  TellLine(info);
  if (info.Id().empty() || info.TriggerMode() != DownloadTriggerMode::ByLoad) return;
  byLoadStartTimes_[info.Id()] = GameGlobalUtil::Now();
  GameAnalytics::LogEvent("liveupdate_download_start", {{"assetsName", info.Id()}});
}

// What a failed download was for is forgotten by now: those that somebody waited for are known by their start.
void GameAssetAnalytics::OnDownloadDidEnd(const DownloadInfo& info) {
  const DateTime* start = byLoadStartTimes_.Find(info.Id());
  if (!start) {
    if (!info.Id().empty() && !HasSucceeded(info))
      GameAnalytics::LogEvent("download_failed", {{"assetsName", info.Id()}, {"reason", ReasonOf(info)}});
    return;
  }
  // If the clock was set back in between, the delay is told as 0, not as a negative number.
  GameAnalytics::LogEvent("liveupdate_download_end",
                          {{"assetsName", info.Id()},
                           {"delay", std::max(0.0, (GameGlobalUtil::Now() - *start).TotalSeconds())},
                           {"status", HasSucceeded(info) ? "1" : "0"},
                           {"reason", ReasonOf(info)}});
  // Comes last, since start points into this dictionary. Were the stamp left in, a later
  // background download of the same id would be told as one that was waited for.
  byLoadStartTimes_.erase(info.Id());
}

void GameAssetAnalytics::OnDownloadPaused(bool paused) {
  GameAnalytics::LogEvent("assets_download_status_change", {{"status", paused ? "0" : "1"}});
}

void GameAssetAnalytics::OnNetworkStatusChanged(NetworkStatus, NetworkStatus toStatus) {
  GameAnalytics::LogEvent("network_status_change",
                          {{"status", toStatus == NetworkStatus::Connected ? "1" : "0"}});
}

// Searches inside the text, so a longer message that contains one of the reasons counts too; case
// and spaces have to match.
bool GameAssetAnalytics::IsNoConnectionError(std::string_view errorMessage) {
  return std::ranges::any_of(
      std::initializer_list<std::string_view>{"ConnectionError : No Internet Connection",
                                              "ConnectionError : Cannot connect to destination host",
                                              "ConnectionError : Unable to complete SSL connection"},
      [errorMessage](std::string_view reason) { return errorMessage.find(reason) != errorMessage.npos; });
}
