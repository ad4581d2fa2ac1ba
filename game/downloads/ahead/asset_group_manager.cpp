/*
 * Fetches the assets of levels and events ahead of need, one group after another. A run takes the
 * player's level first, then the other levels with near events in between, then the events that
 * are still missing. The steps return false only for a lost connection, which ends the run; after
 * another failure it goes on. PrepareAssetsAsync repeats such runs until one gets through or the
 * network is gone. Two members tie this together: failed_ keeps a failed event from being picked
 * again in the same run, and isPreparing_ keeps a returning network from starting a second loop.
 */
#include "game/downloads/ahead/asset_group_manager.h"

#include <algorithm>

#include "engine/base/date_time.h"
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "game/assets/game/game_asset_analytics.h"
#include "game/core/basics/game_global_util.h"
#include "game/downloads/ahead/download_events.h"

constexpr int highLevelStart = 18;  // from here on she meets events all the time
constexpr float secondsBetweenRuns = 30;

// A date that can't be read counts as the latest possible, so its row is sorted behind all dated
// ones.
static DateTime StartOf(const ActivityScheduleConfig& run) {
  DateTime start;
  return ParseText(run.StartDate, start) ? start : DateTime::Largest();
}

AssetGroupManager::AssetGroupManager(DownloadSource source, LevelAssetConfigurations levels,
                                     EventAssetConfigurations events,
                                     std::vector<ActivityScheduleConfig> schedule)
    : source_(std::move(source)),
      levels_(std::move(levels)),
      events_(std::move(events)),
      schedule_(std::move(schedule)) {
  std::erase_if(schedule_, [](const ActivityScheduleConfig& run) { return run.StartDate.empty(); });
  // Stable, so rows with the same start keep the order of the table. NearestEvent relies on this
  // sorting and takes the first row that fits.
  std::ranges::stable_sort(schedule_, {}, &StartOf);
}

// ---- when it runs

void AssetGroupManager::OnNetworkStatusChanged(NetworkStatus, NetworkStatus toStatus) {
  if (toStatus == NetworkStatus::Connected && isOpen && !isPreparing_) PrepareAssetsAsync().Forget();
}

// A connection that is lost while there is a network comes back by itself; else its return begins a new run.
Task<> AssetGroupManager::PrepareAssetsAsync() {
  for (;;) {
    isPreparing_ = true;
    // Each run gives the events that failed in the one before another chance.
    failed_.clear();
    GroupDownloadAnalytics::SendBgDownloadStart();
    if (co_await RunOnce()) co_return;
    // The flag is down when the loop ends for want of a network, so that OnNetworkStatusChanged
    // can begin a new one. It is raised again before the wait, or a reconnect within those 30
    // seconds would start a second loop beside this one.
    isPreparing_ = false;
    if (!source_.isConnected()) co_return;
    isPreparing_ = true;
    co_await Seconds(secondsBetweenRuns);
  }
}

Task<bool> AssetGroupManager::RunOnce() {
  // A player below the first level is treated as being on it. The current level is fetched at
  // once, and only higher ones go into the list.
  const int current = std::max(source_.playerLevel(), GroupDownloader::firstLevel);
  std::vector<int> levels;
  for (const LevelAssetInfo& info : levels_.levelInfos)
    if (info.level > current) levels.push_back(info.level);
  if (!co_await DownloadLevel(current)) co_return false;
  bool areEventsNear = false;
  while (!levels.empty()) {
    // At most one event goes before each level, and only if she has reached level 18 or the last
    // level that had to be fetched was above 16.
    if (areEventsNear || source_.playerLevel() >= highLevelStart)
      if (const auto event = NearestEvent(); event && !co_await DownloadEvent(*event)) co_return false;
    const int level = TakeNextLevel(levels);
    // Asked before the download, since afterwards the level would count as being on the device.
    // Level 16 gives false and 17 gives true; a level that is already here leaves the flag as it
    // was.
    if (!source_.isOnDevice(AssetsOf(level))) areEventsNear = level > highLevelStart - 2;
    if (!co_await DownloadLevel(level)) co_return false;
  }
  // With the levels done, events from the schedule still go before the rest. A failed one lands in
  // failed_, so neither search offers it again in this run.
  for (;;) {
    std::optional<EventEntry> event = NearestEvent();
    if (!event) event = AnyMissingEvent();
    if (!event) break;
    if (!co_await DownloadEvent(*event)) co_return false;
    // Leaves a frame between two events, so downloads that end at once don't all run in the same
    // frame.
    co_await Frames(1);
  }
  onAllDownloaded();
  co_return true;
}

// ---- what comes next

int AssetGroupManager::TakeNextLevel(std::vector<int>& levels) const {
  const int player = source_.playerLevel();
  // Pairs compare their first part first, and false sorts before true. For a player at 20 with 19,
  // 21 and 22 left, the order is 21, 22, 19. Below 18 the first part is false for all, so the
  // lowest level wins. The list must not be empty, because the result is dereferenced.
  const auto next = std::ranges::min_element(levels, {}, [player](int level) {
    return std::pair(player >= highLevelStart && level < player, level);
  });
  const int level = *next;
  levels.erase(next);
  return level;
}

// An event without assets is not missing, as there is nothing to fetch for it.
bool AssetGroupManager::IsMissing(const EventEntry& entry) const {
  const std::vector<std::string> ids = events_.GetEventAssetIds(entry.eventId, entry.index);
  const bool hasFailed = std::ranges::any_of(failed_, [&](const EventEntry& failed) {
    return failed.eventId == entry.eventId && failed.index == entry.index;
  });
  return !ids.empty() && !hasFailed && !source_.isOnDevice(ids);
}

std::optional<EventEntry> AssetGroupManager::NearestEvent() const {
  for (const ActivityScheduleConfig& run : schedule_) {
    // Only runs that have ended are skipped. One that hasn't begun yet counts too, but a running
    // one comes earlier by its start date.
    if (StartOf(run).AddDays(run.Duration) < GameGlobalUtil::Now()) continue;
    const EventAssetInfo* event = events_.GetEvent(run.eventType);
    // An event that goes round takes its index from EventSchedule, the others from their row. With
    // no NextRun set the index is 0, which the test below turns down.
    const int next = EventSchedule::NextRun ? EventSchedule::NextRun(run.eventType) : 0;
    const EventEntry entry{run.eventType, event && event->circular ? next : run.ActivityIndex};
    if (entry.index > 0 && IsMissing(entry)) return entry;
  }
  return std::nullopt;
}

// Follows the order of the configuration and ignores dates, so it also finds events that the
// schedule doesn't name.
std::optional<EventEntry> AssetGroupManager::AnyMissingEvent() const {
  for (const EventAssetInfo& event : events_.eventInfos)
    for (const EventEntryAssetInfo& info : event.entryInfos)
      if (const EventEntry entry{event.eventId, info.index}; IsMissing(entry)) return entry;
  return std::nullopt;
}

// ---- one thing; false when the connection was lost

static bool IsLost(const AsyncResult<>& result, bool isConnected) {
  // A failure counts as a lost connection if the network is gone now or the error says so. The
  // second test covers a network that has already come back.
  return result.Status != AsyncResultStatus::Succeeded &&
         (!isConnected || GameAssetAnalytics::IsNoConnectionError(result.Error));
}

std::vector<std::string> AssetGroupManager::AssetsOf(int level) const {
  const std::vector<std::string>* ids = levels_.GetLevelAssetIds(level);
  return ids ? *ids : std::vector<std::string>();
}

Task<bool> AssetGroupManager::DownloadLevel(int level) {
  const std::vector<std::string> ids = AssetsOf(level);
  GroupDownloadAnalytics::SendLevelDownloadStart(level);
  AsyncResult<> result;
  // Set to success beforehand: a level that is already here skips the download, is reported as
  // successful and can't end the run, even offline.
  result.DoSucceed();
  if (!source_.isOnDevice(ids)) result = co_await source_.prepare("highLevel_" + std::to_string(level), ids);
  GroupDownloadAnalytics::SendLevelDownloadEnd(level, result.Status == AsyncResultStatus::Succeeded);
  co_return !IsLost(result, source_.isConnected());
}

Task<bool> AssetGroupManager::DownloadEvent(EventEntry entry) {
  GroupDownloadAnalytics::SendLiveOpsDownloadStart(entry);
  const AsyncResult<> result =
      co_await source_.prepare(Format("highLevelEvent_{0}_{1}", entry.eventId, entry.index),
                               events_.GetEventAssetIds(entry.eventId, entry.index));
  const bool isSuccessful = result.Status == AsyncResultStatus::Succeeded;
  GroupDownloadAnalytics::SendLiveOpsDownloadEnd(entry, isSuccessful);
  if (!isSuccessful) failed_.push_back(entry);
  co_return !IsLost(result, source_.isConnected());
}

Task<> AssetGroupManager::DownloadLevelToLevel(int startLevel, int endLevel) {
  constexpr int lowest = GroupDownloader::firstLevel;
  // The limits are raised to the lowest level before they are sorted: 9 and 2 become 9 and 4, then
  // from 4 to 9.
  const auto [from, to] = std::minmax({std::max(startLevel, lowest), std::max(endLevel, lowest)});
  for (const LevelAssetInfo& info : levels_.levelInfos)
    if (info.level >= from && info.level <= to && !source_.isOnDevice(info.assetIds))
      co_await DownloadLevel(info.level);
}

Task<> AssetGroupManager::DownloadSpecificEvent(EventEntry entry) {
  // This also turns down an event that is in failed_ since the current run began.
  if (IsMissing(entry)) co_await DownloadEvent(entry);
}
