/*
 * Connects GroupDownloader with the game. OfGame gives it functions for the player's level, the
 * assets on the device, the download and the network, and LaunchDownload reads the lists, builds
 * the downloader and runs it. From then on, each downloaded level and each level she gains decides
 * anew whether to pause. Until the lists are read there is no downloader, and requests from
 * outside do nothing.
 */
#include "game/downloads/ahead/group_download_manager.h"

#include <algorithm>

#include "game/assets/game/game_asset_logic.h"
#include "game/assets/game/game_asset_util.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/services/experiments/s43_ab_test.h"

// Handed over as a function rather than a number, so the downloader sees the level she has at that
// moment.
static int PlayerLevel() { return GameEntry::GetModule<StylistXpControl>().Level(); }

static Task<AsyncResult<>> Prepare(std::string groupId, std::vector<std::string> assetIds) {
  const Ref<AssetGroup> group =
      MakeRef<AssetGroup>(groupId, std::move(assetIds), GameAssetUtil::GROUP_PRIORITY_DEFAULT);
  return GameAssetLogic::Instance().PrepareAsync(
      {group},
      StrategicLogicUtil::GetInBackgroundTrigger(GameAssetUtil::TIMING_ASSET_GROUP_DOWNLOAD, groupId));
}

DownloadSource DownloadSource::OfGame() {
  return {.playerLevel = &PlayerLevel,
          .isOnDevice =
              [](const std::vector<std::string>& ids) {
                return GameAssetLogic::Instance().IsAssetsPrepared(ids);
              },
          .prepare = &Prepare,
          .isConnected =
              [] {
                return GameAssetLogic::Instance().NetworkDetector()->CurrStatus() == NetworkStatus::Connected;
              }};
}

// Players in some experiments have lists of their own. One that can't be read counts as empty.
template <class List>
static Task<List> ReadList(std::string path) {
  // The suffix goes before the extension: "levels.json" with the suffix "_b" becomes
  // "levels_b.json".
  const std::shared_ptr<List> list =
      co_await GameAssetLogic::Instance().LoadStreamingConfigurationAsync<List>(
          Replace(path, ".json", S43_ABTest::GetMissionConfigJsonSuffix() + ".json"));
  co_return list ? *list : List();
}

// Copies the rows, because EventAssetOrganizer removes and sorts rows in its own list.
static std::vector<ActivityScheduleConfig> Schedule() {
  std::vector<ActivityScheduleConfig> runs;
  for (const auto& [id, run] :
       StaticDataService<ActivityScheduleConfigJson>::Instance().GameData.activityScheduleConfig)
    runs.push_back(run);
  return runs;
}

static int EventStartLevel() {
  constexpr int usual = 21;
  // A missing key gives 0, and anything below 1 falls back to 21, so a tuned 0 has the same effect
  // as no entry.
  const bool isTuned = GeneralDataMgr::HasKey("Activity2_Open_Level");
  const int level = isTuned ? GeneralDataMgr::GetInt("Activity2_Open_Level") : 0;
  return level < 1 ? usual : level;
}

Task<> GroupDownloadManager::LaunchDownload() {
  // The level doubles as the sign that the launch has begun. It is set before the first co_await,
  // so a second call while the lists are still being read ends here. This needs a player level
  // above 0.
  if (downloadedLevel_ > 0) co_return;
  downloadedLevel_ = PlayerLevel();
  const auto levels = co_await ReadList<LevelAssetConfigurations>(GameAssetUtil::CONFIGURATION_PATH_LEVEL);
  const auto events = co_await ReadList<EventAssetConfigurations>(GameAssetUtil::CONFIGURATION_PATH_EVENT);
  downloader_ = MakeRef<GroupDownloader>(DownloadSource::OfGame(), levels,
                                         EventAssetOrganizer(events, Schedule()), EventStartLevel());
  // Both handlers must be in place before LaunchAsync, which is awaited to its end; added later,
  // they would miss the levels fetched meanwhile.
  downloader_->onLevelDownloaded.Add<&GroupDownloadManager::OnLevelDownloaded>(this);
  GlobalEvent::AddEvent<&GroupDownloadManager::PauseOrResume>("ActivityLevelUp", this);
  co_await downloader_->LaunchAsync();
}

void GroupDownloadManager::SetPaused(bool isPaused) {
  if (downloader_) downloader_->isPaused = isPaused;
}

void GroupDownloadManager::OnLevelDownloaded(int level) {
  // Levels may be fetched out of order or on request, so a lower one must not take the mark back.
  downloadedLevel_ = std::max(downloadedLevel_, level);
  PauseOrResume();
}

void GroupDownloadManager::PauseOrResume() {
  constexpr int newPlayerUntil = 10, enoughForHer = 13;  // levels
  // A player at level 6 is paused once level 13 is here and goes on when she reaches 10. The
  // result is set either way, so it also replaces a pause that was set through SetPaused from
  // outside.
  SetPaused(S41_AADownloadStrategy::UseLevelPauseStrategy && PlayerLevel() < newPlayerUntil &&
            downloadedLevel_ >= enoughForHer);
}

void GroupDownloadManager::DownloadLevels(int fromLevel, int toLevel) {
  // Not awaited: the caller goes on at once and doesn't learn how the download ended.
  if (downloader_) downloader_->DownloadLevels(fromLevel, toLevel).Forget();
}

void GroupDownloadManager::DownloadEvent(const std::string& eventId, int index) {
  if (downloader_) downloader_->DownloadEventEntry({eventId, index}).Forget();
}
