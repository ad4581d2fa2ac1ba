// GroupDownloadManager: starts the downloads ahead of need, and pauses them while a new player has enough for now.
#pragma once
#include "game/core/start/singleton.h"
#include "game/downloads/ahead/group_downloader.h"

class GroupDownloadManager : public GeneralDefaultSingleton<GroupDownloadManager> {
 public:
  Task<> LaunchDownload();  // ends when all is here; only the first call does something

  bool IsDownloadPaused() const { return downloader_ && downloader_->isPaused; }
  void SetPaused(bool isPaused);
  void DownloadLevels(int fromLevel, int toLevel);
  bool KnowsEvent(const std::string& eventId) const {
    return downloader_ && downloader_->KnowsEvent(eventId);
  }
  void DownloadEvent(const std::string& eventId, int index);

 private:
  void PauseOrResume();
  void OnLevelDownloaded(int level);

  Ref<GroupDownloader> downloader_;
  int downloadedLevel_ = 0;
};
