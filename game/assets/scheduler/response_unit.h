// ResponseUnit: answers those who ask the scheduler for assets, and tells them how far it is.
#pragma once
#include <vector>

#include "game/assets/scheduler/asset_progress_group.h"
#include "game/assets/scheduler/asset_system_settings.h"
#include "game/assets/scheduler/pending_list.h"

class AssetSystem;

struct LoadPlan {
  AsyncResult<> result;          // a failure: the load must not begin
  Ref<IAssetProgress> progress;  // the load's own part of the caller's
  Ref<AssetProgressGroup> parts;
};

class ResponseUnit : public Object, public ILogTarget {
 public:
  using Progress = Ref<IAssetProgress>;

  explicit ResponseUnit(AssetSystem& system) : system_(system) {}

  bool IsAssetDownloaded(const std::string& assetId) const;
  bool IsAssetsDownloaded(const std::vector<std::string>& assetIds) const;
  std::vector<std::string> CollectNeedDownloadAssets(const std::vector<std::string>& assetIds) const;

  Task<AsyncResult<>> RequestDownloadAssetAsync(std::string assetId, DownloadTriggerMode triggerMode,
                                                int priority, Progress assetProgress);
  // An unknown id is logged, and the others are downloaded.
  Task<AsyncResult<>> RequestDownloadAssetsAsync(std::vector<std::string> assetIds,
                                                 DownloadTriggerMode triggerMode, int priority,
                                                 Progress assetProgress);

  // Downloads what a load still lacks, unless the settings say otherwise.
  Task<LoadPlan> PrepareLoad(std::vector<std::string> assetIds, bool isGroup, Progress assetProgress);

  // Answers whoever waits for a download that can't begin now. The assets are downloaded later all the same.
  void MarkAsPaused(bool paused);
  void InfoProgressUpdated(const std::string& infoId, float progress);
  void InfoDownloadDidEnd(const DownloadInfo& info);

 protected:
  void OnDestroyed() override { waiting_.clear(); }  // and so cancels whoever still waits

 private:
  struct Waiting {
    TaskSource<AsyncResult<>> answer;
    std::vector<Progress> progresses;
  };
  Ref<DownloadInfo> Demand(const std::string& assetId, DownloadTriggerMode triggerMode, int priority);
  Task<AsyncResult<>> HoldDownloadInfo(const Ref<DownloadInfo>& info, const Progress& assetProgress);
  bool IsShown(AssetSystemProgressMode phase) const;
  Progress Corrected(Progress assetProgress, AssetSystemProgressMode phase) const;

  AssetSystem& system_;
  bool isPaused_ = false;
  Dict<std::string, Waiting> waiting_;
};
