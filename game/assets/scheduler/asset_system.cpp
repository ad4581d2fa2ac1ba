/*
 * Runs the life of the scheduler and hands the work to two units. Initialisation sorts the
 * catalogue into downloadedList_ and pendingList_ by the size the module reports; start-up then
 * lets the download unit draw from the pending list. Prepare and load requests pass a check of the
 * status and go on to the response unit. The status guards each step, and its numeric order
 * matters, since IsInitialized and IsStartedUp compare with >=. Settings, network changes and
 * finished downloads lead back to FillQueue.
 */
#include "game/assets/scheduler/asset_system.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(AssetSystemSettings)

AssetSystem::~AssetSystem() {
  // The units refer to this system by reference, so they must be marked as destroyed before it
  // goes: a download that ends later tests IsDestroyed() before it touches the system again.
  downloadUnit_->Destroy();  // their flows end at their next step
  responseUnit_->Destroy();
}

NetworkStatus AssetSystem::CurrNetworkStatus() const {
  // Without a detector the network counts as connected, so nothing pauses by itself.
  return networkDetector ? networkDetector->CurrStatus() : NetworkStatus::Connected;
}

// Collects every missing member before it logs, so one run names them all. Missing configurations
// are no error: BuildInfos then lists nothing.
bool AssetSystem::ValidateForInitialization() const {
  std::string errors;
  if (!assetModule) errors += "- asset module not set\n";
  if (!systemSettings) errors += "- no asset system settings\n";
  if (errors.empty()) return true;
  LogUtil::LogError(this, "InitializeAsync", "not ready for initialization, error:\n" + errors);
  return false;
}

Task<AsyncResult<>> AssetSystem::InitializeAsync() {
  constexpr std::string_view methodKey = "InitializeAsync";
  co_await While([this] { return status_ == AssetSystemStatus::Initializing; });
  if (IsInitialized()) co_return AsyncResult<>().DoSucceed();
  // A failure here leaves the status as it was, so the caller may set what is missing and call
  // again.
  if (!ValidateForInitialization())
    co_return AsyncResult<>().DoFail(static_cast<int>(AssetSystemResultCode::InitializeFailed),
                                     "data validate failed");
  status_ = AssetSystemStatus::Initializing;
  // What is on the device is known at once. A newer list of downloads may take its time, or never come.
  UseNewerCatalogue(assetModule->InitializeAsync()).Forget();
  BuildInfos();
  // A change of the settings, such as more slots, takes effect at once through NotifyChanged,
  // which does nothing until the system runs.
  systemSettings->OnChanged.Add<&AssetSystem::NotifyChanged>(this);
  status_ = AssetSystemStatus::Initialized;
  LogUtil::LogInfo(this, methodKey, "initialized");
  co_return AsyncResult<>().DoSucceed();
}

// Moves assets that the newer catalogue has made outdated from the downloaded list back to the
// pending one. The outcome of the opening is just logged; the sizes decide.
Task<> AssetSystem::UseNewerCatalogue(Task<AsyncResult<>> opened) {
  const AsyncResult<> result = co_await opened;
  LogUtil::LogInfo(this, "InitializeAsync", "init module, end, result: " + result.ToString());
  // If the opening ends before the status is Initialized, BuildInfos is still to come and reads
  // the current sizes itself.
  if (IsDestroyed() || !IsInitialized()) co_return;
  // Gathered first, because erasing from downloadedList_ while looping over it would upset the
  // iteration.
  std::vector<Ref<DownloadInfo>> outdated;
  for (const auto& [id, info] : downloadedList_)
    if (assetModule->GetAssetDownloadSize(id).Content > 0) outdated.push_back(info);
  for (const Ref<DownloadInfo>& info : outdated) {
    downloadedList_.erase(info->Id());
    // A fresh record is needed: the old one may hold a successful result and would still call
    // itself downloaded. An asset that now lacks 500 bytes comes back with size 500 and its
    // catalogue priority, without earlier requests.
    pendingList_.PutIn(info->Anew(assetModule->GetAssetDownloadSize(info->Id()).Content));
  }
  NotifyChanged();
}

// Assets that share a bundle arrive together, whichever of them was asked for.
bool AssetSystem::IsDownloaded(const std::string& assetId) const {
  // The pending record keeps the size from when it was made, so the module is asked again: B,
  // listed with 100 bytes, counts as downloaded once A has brought their bundle and the module
  // reports 0. An asset under way is in neither list and gives false.
  if (downloadedList_.contains(assetId)) return true;
  const Ref<DownloadInfo> info = pendingList_.Peek(assetId);
  if (!info || info->IsExtra() || info->TotalSize() < 0) return false;
  const AsyncResult<std::int64_t> size = assetModule->GetAssetDownloadSize(assetId);
  return size.Status == AsyncResultStatus::Succeeded && size.Content == 0;
}

void AssetSystem::BuildInfos() {
  if (assetConfigurations)
    for (const auto& asset : assetConfigurations->assets) {
      // An entry without an id could not be looked up later.
      if (asset.id.empty()) continue;
      const AsyncResult<std::int64_t> size = assetModule->GetAssetDownloadSize(asset.id);
      const bool isKnown = size.Status == AsyncResultStatus::Succeeded;
      if (!isKnown)
        LogUtil::LogWarning(this, "InitDownloadInfoAsync",
                            "asset [" + asset.id + "]: get download size failed, set to -1");
      const Ref<DownloadInfo> info =
          MakeRef<DownloadInfo>(asset.id, isKnown ? size.Content : DownloadInfo::unknownSize, asset.priority);
      // An unknown size is -1, not 0, so such an asset is pending and gets tried. If an id occurs
      // twice, the first entry stands: PutIn ignores a known id, and the downloaded list is
      // checked here.
      if (!info->IsDownloaded())
        pendingList_.PutIn(info);
      else if (!downloadedList_.contains(asset.id))
        downloadedList_[asset.id] = info;
    }
  LogUtil::LogInfo(this, "InitializeAsync",
                   Format("init infos, end: downloded: {0}, pending: {1}", DownloadedAssetCount(),
                          pendingList_.InfoCount()));
}

bool AssetSystem::StartUp() {
  // A second call ends here, so the network handler is not added twice.
  if (IsStartedUp()) return true;
  if (status_ != AssetSystemStatus::Initialized) {
    LogUtil::LogError(this, "StartUp", Format("not ready for start up, status: {0}", status_));
    return false;
  }
  // An Unknown status starts running; just Disconnected starts paused.
  const bool isPaused = CurrNetworkStatus() == NetworkStatus::Disconnected;
  // Set before the units are told: a download that ends at once calls NotifyChanged, which fills
  // the queue only if the status is Running.
  status_ = isPaused ? AssetSystemStatus::Paused : AssetSystemStatus::Running;
  SetUnitsPaused(isPaused);
  LogUtil::LogInfo(this, "StartUp", isPaused ? "pause running" : "start running");
  if (networkDetector) networkDetector->OnStatusChanged.Add<&AssetSystem::OnNetworkStatusChanged>(this);
  return true;
}

// The download unit has to be unpaused before FillQueue, which returns at once while paused.
void AssetSystem::SetUnitsPaused(bool paused) {
  responseUnit_->MarkAsPaused(paused);
  downloadUnit_->MarkAsPaused(paused);
  if (!paused) downloadUnit_->FillQueue();
}

// A change to Unknown does nothing. Pause and Resume check the status themselves, so a repeated
// report has no effect.
void AssetSystem::OnNetworkStatusChanged(NetworkStatus, NetworkStatus toStatus) {
  if (toStatus == NetworkStatus::Disconnected) Pause();
  if (toStatus == NetworkStatus::Connected) Resume();
}

void AssetSystem::Pause() {
  if (!IsRunning()) return;
  status_ = AssetSystemStatus::Paused;
  SetUnitsPaused(true);
  LogUtil::LogInfo(this, "Pause", "pause running");
}

void AssetSystem::Resume() {
  if (status_ != AssetSystemStatus::Paused) return;
  status_ = AssetSystemStatus::Running;
  // Must come before the units resume, as that fills the queue: a record told to wait 60 seconds
  // would otherwise be passed over now. Tries are not reset, so what was given up stays so until
  // requested.
  pendingList_.ForgetDelays();
  SetUnitsPaused(false);
  LogUtil::LogInfo(this, "Resume", "resume running");
}

void AssetSystem::NotifyChanged() {
  if (IsRunning()) downloadUnit_->FillQueue();
}

bool AssetSystem::IsAssetPrepared(const std::string& assetId) const {
  return IsInitialized() && responseUnit_->IsAssetDownloaded(assetId);
}

bool AssetSystem::IsAssetsPrepared(const std::vector<std::string>& assetIds) const {
  return IsInitialized() && responseUnit_->IsAssetsDownloaded(assetIds);
}

// Paused counts as started up, so requests made without a network still reach the response unit.
AsyncResult<> AssetSystem::ValidateStartedUp(const Progress& assetProgress) const {
  if (IsStartedUp()) return AsyncResult<>().DoSucceed();
  return AssetModuleUtil::CompleteProgress(
      assetProgress,
      AsyncResult<>().DoFail(static_cast<int>(AssetSystemResultCode::NotStartedUp), "not started up"));
}

// The id and the progress are taken by value: the coroutine keeps them in its frame, while a
// reference could outlive the caller's string during the wait.
Task<AsyncResult<>> AssetSystem::PrepareAssetAsync(std::string assetId, int priority, Progress assetProgress,
                                                   DownloadTriggerMode triggerMode) {
  const AsyncResult<> ready = ValidateStartedUp(assetProgress);
  if (ready.Status != AsyncResultStatus::Succeeded) co_return ready;
  co_return co_await responseUnit_->RequestDownloadAssetAsync(assetId, triggerMode, priority, assetProgress);
}

Task<AsyncResult<>> AssetSystem::PrepareAssetsAsync(std::vector<std::string> assetIds, int priority,
                                                    Progress assetProgress, DownloadTriggerMode triggerMode) {
  const AsyncResult<> ready = ValidateStartedUp(assetProgress);
  if (ready.Status != AsyncResultStatus::Succeeded) co_return ready;
  co_return co_await responseUnit_->RequestDownloadAssetsAsync(assetIds, triggerMode, priority,
                                                               assetProgress);
}

Task<LoadPlan> AssetSystem::PrepareLoad(std::vector<std::string> assetIds, bool isGroup,
                                        Progress assetProgress) {
  const AsyncResult<> ready = ValidateStartedUp(assetProgress);
  // The plan is empty apart from its result, so callers must check the result before they use the
  // rest.
  if (ready.Status != AsyncResultStatus::Succeeded) co_return LoadPlan{ready, nullptr, nullptr};
  co_return co_await responseUnit_->PrepareLoad(assetIds, isGroup, assetProgress);
}
