// AssetSystem: decides which assets are downloaded, in which order, and how many at once.
//
// Requests ("prepare", "load") go first, by priority. The background fill takes what is still missing of the
// catalogue, in slots that requests leave free, and only when it is switched on.
//
// Without a network everything pauses: whoever waits gets an answer, the demand stays, and downloads go on
// when the network is back.
//
// Set the public members, then initialise, then start up.
#pragma once
#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "game/assets/game/asset_configurations.h"
#include "game/assets/module/asset_module.h"
#include "game/assets/scheduler/asset_system_settings.h"
#include "game/assets/scheduler/download_unit.h"
#include "game/assets/scheduler/network_detector.h"
#include "game/assets/scheduler/response_unit.h"

ENUM(AssetSystemStatus, int, None = 0, Initializing = 1, Initialized = 2, Running = 3, Paused = 4)
ENUM(AssetSystemResultCode, int, OK = 0, InitializeFailed = 1, StartUpFailed = 2, NotStartedUp = 3,
     InvalidContent = 4, NotPrepared = 5, PrepareFailed = 6, LoadFailed = 7, DownloadPaused = 8,
     DownloadFailed = 9)

class IAssetSystemListener {
 public:
  virtual ~IAssetSystemListener() = default;
  virtual void OnDownloadWillStart(const DownloadInfo& downloadInfo) = 0;
  virtual void OnDownloadDidEnd(const DownloadInfo& downloadInfo) = 0;
  virtual void OnDownloadPaused(bool paused) = 0;
};

class AssetSystem : public Object, public ILogTarget {
 public:
  ~AssetSystem() override;

  using Progress = Ref<IAssetProgress>;
  using Configurations = AssetConfigurations;

  Ref<AssetModule> assetModule;
  std::shared_ptr<const Configurations> assetConfigurations;  // none: there are no assets
  AssetSystemSettings* systemSettings = nullptr;
  Ref<IAssetSystemListener> systemListener;  // may be absent, as the detector
  Ref<INetworkDetector> networkDetector;

  bool IsInitialized() const { return status_ >= AssetSystemStatus::Initialized; }
  bool IsStartedUp() const { return status_ >= AssetSystemStatus::Running; }
  bool IsRunning() const { return status_ == AssetSystemStatus::Running; }
  int TotalAssetCount() const {
    return assetConfigurations ? static_cast<int>(assetConfigurations->assets.size()) : 0;
  }
  int DownloadedAssetCount() const { return static_cast<int>(downloadedList_.size()); }
  NetworkStatus CurrNetworkStatus() const;

  Task<AsyncResult<>> InitializeAsync();
  bool StartUp();
  void Pause();
  void Resume();

  bool IsAssetPrepared(const std::string& assetId) const;
  bool IsAssetsPrepared(const std::vector<std::string>& assetIds) const;
  Task<AsyncResult<>> PrepareAssetAsync(std::string assetId, int priority, Progress assetProgress,
                                        DownloadTriggerMode triggerMode);
  Task<AsyncResult<>> PrepareAssetsAsync(std::vector<std::string> assetIds, int priority,
                                         Progress assetProgress, DownloadTriggerMode triggerMode);

  template <class TObject>
  Task<LoadResult<TObject>> LoadAssetAsync(std::string assetId, Progress assetProgress = nullptr) {
    const LoadPlan plan = co_await PrepareLoad({assetId}, false, assetProgress);
    if (plan.result.Status != AsyncResultStatus::Succeeded)
      co_return LoadResult<TObject>().DoResult(plan.result);
    co_return co_await assetModule->LoadAssetAsync<TObject>(assetId, plan.progress);
  }
  // One handle for each id, in their order; none for an unknown id.
  template <class TObject>
  Task<GroupLoadResult<TObject>> LoadAssetsAsync(std::vector<std::string> assetIds,
                                                 Progress assetProgress = nullptr) {
    const LoadPlan plan = co_await PrepareLoad(assetIds, true, assetProgress);
    if (plan.result.Status != AsyncResultStatus::Succeeded || assetIds.empty())
      co_return GroupLoadResult<TObject>().DoResult(plan.result);
    GroupLoadResult<TObject> loaded = co_await assetModule->LoadAssetsAsync<TObject>(
        assetIds, MergeMode::Union, GroupConstraint::RequireAllSuccess, plan.progress);
    if (loaded.Status != AsyncResultStatus::Succeeded) co_return loaded;
    std::vector<Ref<IObjectHandle<TObject>>> handles;
    for (const std::string& id : assetIds) {
      const auto found =
          std::ranges::find(loaded.Content, id, [](const auto& handle) { return handle->Key(); });
      handles.push_back(found == loaded.Content.end() ? nullptr : *found);
    }
    co_return loaded.DoSucceed(std::move(handles));
  }
  void UnloadAsset(const Ref<IObjectHandle<>>& objectHandle) { assetModule->UnloadAsset(objectHandle); }

 private:
  friend class DownloadUnit;
  friend class ResponseUnit;
  bool ValidateForInitialization() const;
  void BuildInfos();
  Task<> UseNewerCatalogue(Task<AsyncResult<>> opened);
  bool IsDownloaded(const std::string& assetId) const;
  void SetUnitsPaused(bool paused);
  void NotifyChanged();  // there may be something new to download
  void OnNetworkStatusChanged(NetworkStatus fromStatus, NetworkStatus toStatus);
  Task<LoadPlan> PrepareLoad(std::vector<std::string> assetIds, bool isGroup, Progress assetProgress);
  AsyncResult<> ValidateStartedUp(const Progress& assetProgress) const;  // a failure completes the progress

  AssetSystemStatus status_ = AssetSystemStatus::None;
  PendingList pendingList_;
  Dict<std::string, Ref<DownloadInfo>> downloadedList_;
  Ref<DownloadUnit> downloadUnit_ = MakeRef<DownloadUnit>(*this);
  Ref<ResponseUnit> responseUnit_ = MakeRef<ResponseUnit>(*this);
};
