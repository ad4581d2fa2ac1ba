/*
 * Fetches asset groups one after another, choosing anew before each what matters most to the
 * player. LaunchAsync repeats passes of DownloadAsync until one runs to its end; each turn of a
 * pass sees to the player's own level, then takes one level or event run from ChooseNext. The
 * isExhausted_ flags say which kinds a pass is done with, and it ends when all are set. Begin and
 * End bracket an event run, whether it is fetched by itself or with a level.
 */
#include "game/downloads/ahead/group_downloader.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "game/assets/game/game_asset_analytics.h"
#include "game/downloads/ahead/download_events.h"

constexpr float secondsBetweenPasses = 30;

GroupDownloader::GroupDownloader(DownloadSource source, LevelAssetConfigurations levels,
                                 EventAssetOrganizer events, int eventStartLevel)
    : source_(std::move(source)),
      levelAssets_(std::move(levels)),
      events_(std::move(events)),
      eventStartLevel_(eventStartLevel) {
  // The parameter has been moved from by now, so the member is read. Levels below firstLevel stay
  // out of levels_ and are never pending: for a player at level 2, neither 2 nor 3 is fetched.
  for (const LevelAssetInfo& info : levelAssets_.levelInfos)
    if (info.level >= firstLevel) levels_.Add({info.level});
}

Task<> GroupDownloader::LaunchAsync() {
  while (!co_await DownloadAsync()) {
    if (!isPaused) co_await Seconds(secondsBetweenPasses);
    // A pass gives false only when it was paused, so this holds the next one back until the pause
    // is lifted or the object is destroyed.
    co_await While([this] { return isPaused && !IsDestroyed(); });
  }
}

Task<bool> GroupDownloader::DownloadAsync() {
  std::ranges::fill(isExhausted_, false);
  lastLevel_ = 0;
  GroupDownloadAnalytics::SendBgDownloadStart();
  while (!std::ranges::all_of(isExhausted_, std::identity())) {
    // Read once a turn: a pause set while her level is being fetched takes hold only after the
    // choice that follows it.
    if (isPaused) co_return false;
    co_await Frames(1);
    // Asked anew each turn, since she may have levelled up during the last download.
    const int level = source_.playerLevel();
    if (IsPending(level)) {
      co_await DownloadLevel(level, true);
      lastLevel_ = level;
    }
    const Choice next = ChooseNext(level);
    if (next.entry) co_await DownloadEventEntry(*next.entry);
    if (!next.level) continue;
    co_await DownloadLevel(next.level, next.mayBeHere);
    lastLevel_ = next.level;
  }
  co_return true;
}

GroupDownloader::Choice GroupDownloader::ChooseNext(int playerLevel) {
  // Scheduled runs wait until the last level handled in this pass reaches eventStartLevel_. With a
  // start of 10 they stay shut after level 9, and after level 10 they go ahead of any other choice
  // made here.
  if (!isExhausted_[Scheduled] && lastLevel_ >= eventStartLevel_) {
    if (std::optional<EventEntry> entry = events_.NextScheduled()) return {.entry = std::move(entry)};
    isExhausted_[Scheduled] = true;
  }
  if (const Choice level = ChooseLevel(playerLevel); level.level) return level;
  // The pass could not end without this: if lastLevel_ never reached eventStartLevel_, nothing
  // else would set the flag.
  isExhausted_[Scheduled] = true;  // no level of this pass will open the events any more
  std::optional<EventEntry> entry = events_.NextPending();
  isExhausted_[OtherEvent] = !entry;
  return {.entry = std::move(entry)};
}

GroupDownloader::Choice GroupDownloader::ChooseLevel(int playerLevel) {
  if (!isExhausted_[NextLevel]) {
    if (IsPending(playerLevel + 1)) return {.level = playerLevel + 1};
    isExhausted_[NextLevel] = true;
  }
  if (!isExhausted_[PassedLevel]) {
    // Done once in the object's life, not once a pass: after a pause the search goes on from where
    // levels_ stands.
    if (!std::exchange(hasLookedBack_, true)) levels_.GoOnAfter(0);
    const AssetGroupInfo<int>* passed = levels_.NextPending();
    if (passed && passed->id < playerLevel) return {.level = passed->id, .mayBeHere = true};
    levels_.GoOnAfter(playerLevel);
    isExhausted_[PassedLevel] = true;
  }
  const AssetGroupInfo<int>* other = levels_.NextPending();
  // Unlike the two flags above, this one is set afresh at every call. Level 0 can stand for none,
  // as the levels kept here begin at firstLevel.
  isExhausted_[OtherLevel] = !other;
  return {.level = other ? other->id : 0};
}

bool GroupDownloader::IsPending(int level) {
  const AssetGroupInfo<int>* info = levels_.Find(level);
  return info && !info->isFinished;
}

// A lost connection is waited for, and tried again a few times.
Task<bool> GroupDownloader::Download(std::string groupId, std::vector<std::string> assetIds) {
  constexpr int mostTries = 3;
  if (assetIds.empty()) co_return true;
  for (int tries = 1;; ++tries) {
    const AsyncResult<> result = co_await source_.prepare(groupId, assetIds);
    if (result.Status == AsyncResultStatus::Succeeded) co_return true;
    // Only a lost connection earns another try; any other error ends it at once. The third failure
    // is final, so there are at most two waits.
    if (tries == mostTries || !GameAssetAnalytics::IsNoConnectionError(result.Error)) co_return false;
    co_await Frames(1);
    co_await Until([this] { return source_.isConnected(); });
  }
}

// The first run of an event may come with a level: its assets are among those of the level.
Task<> GroupDownloader::DownloadLevel(int level, bool mayBeHere) {
  const std::vector<std::string>* assets = levelAssets_.GetLevelAssetIds(level);
  const std::vector<std::string> ids = assets ? *assets : std::vector<std::string>();
  // What is here already counts as finished, with no analytics and no onLevelDownloaded.
  if (mayBeHere && source_.isOnDevice(ids)) {
    levels_.Finish(level, true);
    co_return;
  }
  GroupDownloadAnalytics::SendLevelDownloadStart(level);
  std::vector<EventEntry> riding = events_.ThatComeWith(level);
  // Begin is called for its effect too: it reports the start of each run that stays in the list.
  // Runs that are on the device or no longer pending drop out, so End is called just for those
  // begun.
  std::erase_if(riding, [this](const EventEntry& entry) { return !Begin(entry); });
  const bool isSuccessful = co_await Download("highLevel_" + std::to_string(level), ids);
  levels_.Finish(level, isSuccessful);
  GroupDownloadAnalytics::SendLevelDownloadEnd(level, isSuccessful);
  for (const EventEntry& entry : riding) End(entry, isSuccessful);
  onLevelDownloaded(level);
}

// Both ends of the range count. isPaused is not read here.
Task<> GroupDownloader::DownloadLevels(int fromLevel, int toLevel) {
  for (const LevelAssetInfo& info : levelAssets_.levelInfos)
    if (info.level >= fromLevel && info.level <= toLevel && IsPending(info.level))
      co_await DownloadLevel(info.level, false);
}

bool GroupDownloader::Begin(const EventEntry& entry) {
  if (!events_.IsPending(entry)) return false;
  if (source_.isOnDevice(events_.AssetIds(entry))) {
    events_.Finish(entry, true);
    return false;
  }
  GroupDownloadAnalytics::SendLiveOpsDownloadStart(entry);
  return true;
}

void GroupDownloader::End(const EventEntry& entry, bool isSuccessful) {
  events_.Finish(entry, isSuccessful);
  GroupDownloadAnalytics::SendLiveOpsDownloadEnd(entry, isSuccessful);
}

Task<> GroupDownloader::DownloadEventEntry(EventEntry entry) {
  if (!Begin(entry)) co_return;
  End(entry, co_await Download(Format("highLevelEvent_{0}_{1}", entry.eventId, entry.index),
                                       events_.AssetIds(entry)));
}
