/*
 * Moves records from the pending list into activeDownloads_ and runs one Download for each. When
 * it ends, the record goes to the downloaded list or, unless it is an extra, back to the pending
 * one; then the response unit is told and the free slot is filled. Failures slow this down: the
 * queue rests for a frame, and lost connections hold back the background fill.
 */
#include "game/assets/scheduler/download_unit.h"

#include "engine/base/task_wait.h"
#include "game/assets/scheduler/asset_system.h"

Ref<DownloadInfo> DownloadUnit::Get(std::string_view infoId) const {
  const Ref<DownloadInfo>* info = activeDownloads_.Find(infoId);
  return info ? *info : nullptr;
}

void DownloadUnit::MarkAsPaused(bool paused) {
  if (isPaused_ == paused) return;
  isPaused_ = paused;
  // Counts from before the pause say nothing about the network now, so the background may start at
  // once.
  if (!paused) fillsFrom_ = lostInARow_ = 0;
  if (system_.systemListener) system_.systemListener->OnDownloadPaused(paused);
}

bool DownloadUnit::IsFull() const {
  return static_cast<int>(activeDownloads_.size()) >= system_.systemSettings->MaxTotalConcurrent();
}

bool DownloadUnit::IsAlternateFull() const {
  int count = 0;
  for (const auto& [id, info] : activeDownloads_)
    count += info->TriggerMode() == DownloadTriggerMode::InBackground;
  const AssetSystemSettings& settings = *system_.systemSettings;
  // With 3 slots in all and 1 kept for requests, the background is full at 2.
  return count >= settings.MaxTotalConcurrent() - settings.MinRequestConcurrent();
}

void DownloadUnit::FillQueue() {
  if (isPaused_ || isFilling_) return;  // a download that ends at once comes back here
  isFilling_ = true;
  const double now = FrameClock::Current().realTime;
  // Tested anew for each record, since a download that ends at once, or a listener, can change
  // these states inside the loop.
  while (!isPaused_ && !hasFailed_ && !IsFull()) {
    const Ref<DownloadInfo> next = system_.pendingList_.TakeOut(now >= fillsFrom_ && !IsAlternateFull(),
                                                                system_.systemSettings->BgDownload(), now);
    if (!next) break;
    // Entered before the start, because a download that ends at once erases its entry.
    activeDownloads_[next->Id()] = next;
    Download(next).Forget();
  }
  isFilling_ = false;
}

Task<> DownloadUnit::Download(Ref<DownloadInfo> info) {
  const Ref<AssetProgress> progress = MakeRef<AssetProgress>();
  info->Begin(progress);
  // Captures the id, not the record: the record holds this progress, and a reference back would
  // keep both alive for good.
  progress->OnUpdated.Add(
      this, [this, id = info->Id()](float value) { system_.responseUnit_->InfoProgressUpdated(id, value); });
  if (system_.systemListener) system_.systemListener->OnDownloadWillStart(*info);
  // Held here so that the module outlives the wait even if the system does not.
  const Ref<AssetModule> assetModule = system_.assetModule;
  const DownloadInfo::Result result = co_await assetModule->PreDownloadAssetAsync(info->Id(), progress);
  if (IsDestroyed()) co_return;

  // End comes first: it stores the result that IsConnectionLost and IsDownloaded read, and sets
  // the demand by which PutIn chooses the list.
  info->End(result);
  activeDownloads_.erase(info->Id());
  lostInARow_ = info->IsConnectionLost() ? lostInARow_ + 1 : 0;
  // Losses in a row give 2, 4, 8, 16, 32 and then 60 seconds; any other outcome gives 0.
  const double pause = lostInARow_ ? std::min(60, 1 << std::min(lostInARow_, 6)) : 0;
  fillsFrom_ = FrameClock::Current().realTime + pause;
  if (info->IsDownloaded()) system_.downloadedList_[info->Id()] = info;
  if (system_.systemListener) system_.systemListener->OnDownloadDidEnd(*info);
  if (!info->IsDownloaded()) {
    if (!info->IsExtra()) system_.pendingList_.PutIn(info);
    RetryLater(std::max(pause, info->Delay(FrameClock::Current().realTime))).Forget();
  }
  // The failed record may be pending again, but its new delay of at least a second keeps it out of
  // Startable, so it is not failed twice.
  if (!info->IsDownloaded()) FailWith(*info);
  system_.responseUnit_->InfoDownloadDidEnd(*info);
  system_.NotifyChanged();
}

// Assets of one bundle fail together, or a broken one would be fetched anew for each of them. So does all that is
// asked for while nobody answers: who waits for a hundred pieces is told at the first.
void DownloadUnit::FailWith(const DownloadInfo& failed) {
  constexpr int mostLost = 3;
  const bool isLost = failed.IsConnectionLost();
  const std::string bundles = isLost ? "" : system_.assetModule->BundlesOf(failed.Id());
  if (isLost ? lostInARow_ < mostLost : bundles.empty()) return;
  // Startable returns a list of its own, so records can be taken out and put back during the loop.
  for (const Ref<DownloadInfo>& other : system_.pendingList_.Startable(FrameClock::Current().realTime)) {
    const bool isAlike = isLost ? other->TriggerMode() != DownloadTriggerMode::InBackground
                                : system_.assetModule->BundlesOf(other->Id()) == bundles;
    if (!isAlike) continue;
    // Has to leave the list first: PutIn ignores an id that is present, and End may change which
    // list and place it belongs to.
    system_.pendingList_.TakeOut(other->Id());
    other->End(*failed.LastResult());
    if (!other->IsExtra()) system_.pendingList_.PutIn(other);
    system_.responseUnit_->InfoDownloadDidEnd(*other);
  }
}

// Fills twice: after one frame for the other records, and after the delay for the one that failed.
Task<> DownloadUnit::RetryLater(double seconds) {
  hasFailed_ = true;
  co_await Frames(1);
  hasFailed_ = false;
  if (!IsDestroyed()) FillQueue();
  co_await RealSeconds(static_cast<float>(seconds));
  if (!IsDestroyed()) FillQueue();
}
