// AssetGroupManager: another way to fetch ahead, which nobody starts: GroupDownloader does the same work, and both at once
// would fetch everything twice. It goes by levels alone, higher ones first from level 18 on, and puts events that are near in
// between.
#pragma once
#include "game/assets/scheduler/network_detector.h"
#include "game/downloads/ahead/group_downloader.h"

class AssetGroupManager : public Object {
 public:
  AssetGroupManager(DownloadSource source, LevelAssetConfigurations levels, EventAssetConfigurations events,
                    std::vector<ActivityScheduleConfig> schedule);

  Event<> onAllDownloaded;
  bool isOpen = true;  // off: neither a start nor a network that comes back begins a run

  Task<> PrepareAssetsAsync();  // until nothing is left, or the network is gone
  void OnNetworkStatusChanged(NetworkStatus fromStatus, NetworkStatus toStatus);

  // On request. Levels below 4 count as 4, and the bounds may come in any order.
  Task<> DownloadLevelToLevel(int startLevel, int endLevel);
  Task<> DownloadSpecificEvent(EventEntry entry);

 private:
  Task<bool> RunOnce();  // false: the network was lost
  Task<bool> DownloadLevel(int level);
  Task<bool> DownloadEvent(EventEntry entry);
  int TakeNextLevel(std::vector<int>& levels) const;
  std::optional<EventEntry> NearestEvent() const;
  std::optional<EventEntry> AnyMissingEvent() const;
  bool IsMissing(const EventEntry& entry) const;
  std::vector<std::string> AssetsOf(int level) const;

  DownloadSource source_;
  LevelAssetConfigurations levels_;
  EventAssetConfigurations events_;
  std::vector<ActivityScheduleConfig> schedule_;  // by date
  std::vector<EventEntry> failed_;                // left out for the rest of this run
  bool isPreparing_ = false;
};
