// DownloadUnit: runs the downloads, as many at once as the settings allow, and chooses the next ones.
#pragma once
#include "game/assets/scheduler/pending_list.h"

class AssetSystem;

class DownloadUnit : public Object {
 public:
  explicit DownloadUnit(AssetSystem& system) : system_(system) {}

  Ref<DownloadInfo> Get(std::string_view infoId) const;  // under way
  void MarkAsPaused(bool paused);                        // what is under way runs to its end
  void FillQueue();

 private:
  bool IsFull() const;
  bool IsAlternateFull() const;  // no more downloads that nobody waits for
  Task<> Download(Ref<DownloadInfo> info);
  void FailWith(const DownloadInfo& failed);
  Task<> RetryLater(double seconds);

  AssetSystem& system_;
  Dict<std::string, Ref<DownloadInfo>> activeDownloads_;
  bool isPaused_ = false, isFilling_ = false;
  int lostInARow_ = 0;      // connections
  double fillsFrom_ = 0;    // the background waits while nobody answers; what she asks for is still tried
  bool hasFailed_ = false;  // in this frame: the next downloads begin in a later one
};
