// GroupDownloader: fetches what the player will need later, one thing at a time: her level first, then the next one, what
// she has passed, and the others in their order. From the level on at which events open, their runs come in between.
#pragma once
#include <functional>
#include <optional>

#include "engine/base/event.h"
#include "engine/base/task.h"
#include "game/core/waiting/async_result.h"
#include "game/downloads/ahead/event_assets.h"

struct DownloadSource {  // what it asks of the game
  std::function<int()> playerLevel;
  std::function<bool(const std::vector<std::string>& assetIds)> isOnDevice;
  std::function<Task<AsyncResult<>>(std::string groupId, std::vector<std::string> assetIds)> prepare;
  std::function<bool()> isConnected;

  static DownloadSource OfGame();
};

class GroupDownloader : public Object {
 public:
  static constexpr int firstLevel = 4;  // what is needed before ships with the game

  GroupDownloader(DownloadSource source, LevelAssetConfigurations levels, EventAssetOrganizer events,
                  int eventStartLevel);

  bool isPaused = false;  // what has begun ends all the same
  Event<int> onLevelDownloaded;

  Task<> LaunchAsync();        // until nothing is left
  Task<bool> DownloadAsync();  // one pass; false when it was paused
  Task<> DownloadLevels(int fromLevel, int toLevel);
  Task<> DownloadEventEntry(EventEntry entry);
  bool KnowsEvent(const std::string& eventId) const { return events_.Knows(eventId); }

  struct Choice {  // a level or a run of an event; neither: this pass has nothing more
    int level = 0;
    bool mayBeHere = false;
    std::optional<EventEntry> entry;
  };
  Choice ChooseNext(int playerLevel);  // after that of her level

 private:
  enum Kind { Scheduled, NextLevel, PassedLevel, OtherLevel, OtherEvent, KindCount };

  Choice ChooseLevel(int playerLevel);
  bool IsPending(int level);
  Task<> DownloadLevel(int level, bool mayBeHere);
  Task<bool> Download(std::string groupId, std::vector<std::string> assetIds);
  bool Begin(const EventEntry& entry);
  void End(const EventEntry& entry, bool isSuccessful);

  DownloadSource source_;
  LevelAssetConfigurations levelAssets_;
  AssetGroupSet<AssetGroupInfo<int>> levels_;
  EventAssetOrganizer events_;
  int eventStartLevel_;
  bool isExhausted_[KindCount] = {};
  bool hasLookedBack_ = false;
  int lastLevel_ = 0;  // of this pass
};
