/*
 * Turns requests for assets into downloads and holds the callers until these end. A request passes
 * through Demand, which finds or creates the DownloadInfo, then HoldDownloadInfo, which files the
 * caller in waiting_ under the asset id, and then NotifyChanged. InfoDownloadDidEnd, or
 * MarkAsPaused for a download that isn't active, takes the entry out, completes its progresses and
 * releases its answer. PrepareLoad puts such a request in front of a load when the settings ask
 * for it.
 */
#include "game/assets/scheduler/response_unit.h"

#include <algorithm>
#include <limits>

#include "engine/assets/web_error.h"
#include "engine/device/web.h"
#include "game/assets/scheduler/asset_system.h"

using AssetModuleUtil::CompleteProgress;

// No int exceeds it, so where higher priorities come first nothing outranks an asset that a load
// waits for.
constexpr int loadPriority = std::numeric_limits<int>::max();

static AsyncResult<> Failure(AssetSystemResultCode code, std::string error) {
  return AsyncResult<>().DoFail(static_cast<int>(code), std::move(error));
}
static AsyncResult<> Success() { return AsyncResult<>().DoSucceed(); }

// Reads like a real loss of the connection.
static std::string NoConnection() {
  return "\n" + WEB_ERROR_MARKER + CONNECTION_ERROR + "No Internet Connection";
}

// True also for an id that is neither active nor pending, provided that the settings load extras
// and the mode is Directly. A pending asset doesn't count until it is downloaded.
bool ResponseUnit::IsAssetDownloaded(const std::string& assetId) const {
  if (assetId.empty()) {
    LogUtil::LogWarning(this, "IsAssetDownloaded", "empty asset id");
    return false;
  }
  if (system_.IsDownloaded(assetId)) return true;
  const AssetSystemSettings& settings = *system_.systemSettings;
  const bool isKnown = system_.downloadUnit_->Get(assetId) || system_.pendingList_.Peek(assetId);
  return !isKnown && settings.LoadExtra() && settings.LoadMode() == AssetSystemLoadMode::Directly;
}

bool ResponseUnit::IsAssetsDownloaded(const std::vector<std::string>& assetIds) const {
  return std::ranges::all_of(assetIds, [this](const std::string& id) { return IsAssetDownloaded(id); });
}

// Keeps the order and the duplicates of the input. Empty ids count as missing, since
// IsAssetDownloaded answers false for them.
std::vector<std::string> ResponseUnit::CollectNeedDownloadAssets(
    const std::vector<std::string>& assetIds) const {
  std::vector<std::string> missing;
  std::ranges::copy_if(assetIds, std::back_inserter(missing),
                       [this](const std::string& id) { return !IsAssetDownloaded(id); });
  return missing;
}

bool ResponseUnit::IsShown(AssetSystemProgressMode phase) const {
  const AssetSystemProgressMode mode = system_.systemSettings->ProgressMode();
  return mode == phase || mode == AssetSystemProgressMode::PrepareAndLoad;
}

// A phase that callers don't see is over for them at once.
ResponseUnit::Progress ResponseUnit::Corrected(Progress assetProgress, AssetSystemProgressMode phase) const {
  if (!assetProgress || IsShown(phase)) return assetProgress;
  // Ends as a success, whatever the hidden phase will bring. The null returned next keeps later
  // updates away from it.
  assetProgress->Complete(true);
  return nullptr;
}

// The asset's download, now wanted by somebody. None when the id is unknown.
Ref<DownloadInfo> ResponseUnit::Demand(const std::string& assetId, DownloadTriggerMode triggerMode,
                                       int priority) {
  // An active download is returned as it is: the new trigger mode and priority aren't applied to
  // it.
  if (const Ref<DownloadInfo> active = system_.downloadUnit_->Get(assetId)) return active;
  if (const Ref<DownloadInfo> pending = system_.pendingList_.MarkAsRequested(assetId, triggerMode, priority))
    return pending;
  if (!system_.systemSettings->PrepareExtra()) return nullptr;
  const Ref<DownloadInfo> extra = MakeRef<DownloadInfo>(assetId, DownloadInfo::unknownSize, 0, true);
  extra->MarkAsRequested(triggerMode, priority);
  system_.pendingList_.PutIn(extra);
  return extra;
}

Task<AsyncResult<>> ResponseUnit::HoldDownloadInfo(const Ref<DownloadInfo>& info,
                                                   const Progress& assetProgress) {
  // The first caller for an id creates the entry and later ones join it, so one end answers them
  // all. Null progresses aren't stored, which lets the other methods call each one unchecked.
  Waiting& waiting = waiting_[info->Id()];
  if (assetProgress) waiting.progresses.push_back(assetProgress);
  return waiting.answer.Task();
}

Task<AsyncResult<>> ResponseUnit::RequestDownloadAssetAsync(std::string assetId,
                                                            DownloadTriggerMode triggerMode, int priority,
                                                            Progress assetProgress) {
  if (assetId.empty())
    co_return CompleteProgress(assetProgress,
                               Failure(AssetSystemResultCode::InvalidContent, "empty asset id"));
  if (system_.IsDownloaded(assetId)) co_return CompleteProgress(assetProgress, Success());
  const Ref<DownloadInfo> info = Demand(assetId, triggerMode, priority);
  if (!info)
    co_return CompleteProgress(assetProgress,
                               Failure(AssetSystemResultCode::InvalidContent, "extra asset id: " + assetId));
  // Checked only after Demand: the caller is refused, but an asset not yet being downloaded stays
  // in the pending list, marked as requested.
  if (isPaused_)
    co_return CompleteProgress(assetProgress,
                               Failure(AssetSystemResultCode::DownloadPaused,
                                       "download paused, need download id: " + assetId + NoConnection()));
  // The caller is filed before NotifyChanged, so a download that ended during that call would find
  // it in waiting_.
  const Task<AsyncResult<>> answer =
      HoldDownloadInfo(info, Corrected(assetProgress, AssetSystemProgressMode::PrepareOnly));
  system_.NotifyChanged();
  co_return co_await answer;
}

Task<AsyncResult<>> ResponseUnit::RequestDownloadAssetsAsync(std::vector<std::string> assetIds,
                                                             DownloadTriggerMode triggerMode, int priority,
                                                             Progress assetProgress) {
  // Keyed by id, so an asset listed twice gets one download and one part of the progress.
  Dict<std::string, Ref<DownloadInfo>> wanted;
  std::vector<std::string> invalid;
  int emptyCount = 0;
  for (const std::string& id : assetIds) {
    if (id.empty()) {
      ++emptyCount;
      continue;
    }
    if (system_.IsDownloaded(id) || wanted.contains(id)) continue;
    if (const Ref<DownloadInfo> info = Demand(id, triggerMode, priority))
      wanted[id] = info;
    else
      invalid.push_back(id);
  }
  if (emptyCount > 0 || !invalid.empty()) {
    const std::string error = Format("empty ids: [{0}], invalid ids: [{1}] - {{{2}}}", emptyCount,
                                     invalid.size(), Join(invalid, ", "));
    LogUtil::LogWarning(this, "RequestDownloadAssets", error);
    // An unknown id listed twice is counted twice, so the sum still matches: an empty id and twice
    // the unknown x give 1 + 2 = 3.
    if (emptyCount + invalid.size() == assetIds.size())  // there is nothing else in it
      co_return CompleteProgress(assetProgress, Failure(AssetSystemResultCode::InvalidContent, error));
  }
  if (wanted.empty()) co_return CompleteProgress(assetProgress, Success());
  if (isPaused_) {
    std::vector<std::string> ids;
    for (const auto& [id, info] : wanted) ids.push_back(id);
    const std::string error =
        "download paused, need downloaded ids: {" + Join(ids, ", ") + "}" + NoConnection();
    co_return CompleteProgress(assetProgress, Failure(AssetSystemResultCode::DownloadPaused, error));
  }

  const Progress shown = Corrected(assetProgress, AssetSystemProgressMode::PrepareOnly);
  const Ref<AssetProgressGroup> parts = shown ? MakeRef<AssetProgressGroup>(shown) : nullptr;
  std::vector<Ref<AssetProgress>> partOf(wanted.size());
  if (parts)  // all before the first can end
    for (Ref<AssetProgress>& part : partOf) part = parts->AddProgress(1);
  std::vector<Task<AsyncResult<>>> answers;
  // The size is read before the push, so the n-th download gets the n-th part. The parts are null
  // when no progress is shown.
  for (const auto& [id, info] : wanted) answers.push_back(HoldDownloadInfo(info, partOf[answers.size()]));
  system_.NotifyChanged();

  std::string errors;
  AssetSystemResultCode code = AssetSystemResultCode::DownloadPaused;
  // All callers are filed by now, so awaiting one after another decides only the order of the
  // error lines.
  for (const Task<AsyncResult<>>& answer : answers) {
    const AsyncResult<> result = co_await answer;
    if (result.Status == AsyncResultStatus::Succeeded) continue;
    errors += Format("[{0}] {1}\n", result.Status, result.Error);
    // DownloadPaused survives only if no failure has another code: paused and paused stay
    // DownloadPaused, paused and failed become DownloadFailed.
    if (result.Code != static_cast<int>(code)) code = AssetSystemResultCode::DownloadFailed;
  }
  co_return errors.empty() ? Success() : Failure(code, errors);
}

// The plan starts as a success. In Directly mode nothing is checked; otherwise missing assets are
// requested under DownloadBeforeLoad, and fail the plan in any other mode. assetIds is a copy
// because it is read again after the awaits.
Task<LoadPlan> ResponseUnit::PrepareLoad(std::vector<std::string> assetIds, bool isGroup,
                                         Progress assetProgress) {
  LoadPlan plan{Success(), assetProgress, nullptr};
  const AssetSystemLoadMode mode = system_.systemSettings->LoadMode();
  const std::vector<std::string> missing = mode == AssetSystemLoadMode::Directly
                                               ? std::vector<std::string>()
                                               : CollectNeedDownloadAssets(assetIds);
  if (!missing.empty()) {
    const bool mayDownload = mode == AssetSystemLoadMode::DownloadBeforeLoad;
    if (mayDownload) {
      Progress preparing;
      if (assetProgress) {
        // With both phases shown, the download's part is added with 9 and the load's with 1; with
        // one shown, the group has a single part. The plan's reference lets the group outlast this
        // coroutine.
        plan.parts = MakeRef<AssetProgressGroup>(assetProgress);
        if (IsShown(AssetSystemProgressMode::PrepareOnly)) preparing = plan.parts->AddProgress(9);
        if (IsShown(AssetSystemProgressMode::LoadOnly)) plan.progress = plan.parts->AddProgress(1);
      }
      // Takes the whole list, as the request skips what is already downloaded. front() exists
      // here, since something is missing.
      plan.result = isGroup ? co_await RequestDownloadAssetsAsync(assetIds, DownloadTriggerMode::ByLoad,
                                                                  loadPriority, preparing)
                            : co_await RequestDownloadAssetAsync(
                                  assetIds.front(), DownloadTriggerMode::ByLoad, loadPriority, preparing);
    }
    if (!mayDownload || plan.result.Status != AsyncResultStatus::Succeeded) {
      const std::string_view reason =
          isGroup ? (mayDownload ? "some asset ids download failed: ({0}/{1}): {{{2}}}"
                                 : "some asset ids not downloaded ({0}/{1}): {{{2}}}")
                  : (mayDownload ? "assetId: {2}, prepare failed" : "assetId: {2}, not prepared");
      plan.result = Failure(AssetSystemResultCode::LoadFailed,
                            Format(reason, missing.size(), assetIds.size(), Join(missing, ", ")));
      // Ends the caller's whole progress rather than the load's part, as no load will follow.
      CompleteProgress(assetProgress, plan.result);
      co_return plan;
    }
  }
  plan.progress = Corrected(plan.progress, AssetSystemProgressMode::LoadOnly);
  if (assetIds.empty()) CompleteProgress(plan.progress, plan.result);
  co_return plan;
}

// Pausing answers those whose download isn't active; an active one goes on and answers through
// InfoDownloadDidEnd. Resuming only clears the flag.
void ResponseUnit::MarkAsPaused(bool paused) {
  isPaused_ = paused;
  if (!paused) return;
  // Gathered first, because the loop below erases from waiting_ and must not do so while walking
  // it.
  std::vector<std::string> stopped;
  for (const auto& [id, waiting] : waiting_)
    if (!system_.downloadUnit_->Get(id)) stopped.push_back(id);
  for (const std::string& id : stopped) {
    Waiting waiting = std::move(*waiting_.Find(id));
    waiting_.erase(id);
    // The asset may be there before its end was reported here; its callers then get a success.
    const bool isHere = system_.IsDownloaded(id);
    for (const Progress& progress : waiting.progresses) progress->Complete(isHere);
    if (isHere) {
      waiting.answer.Succeed(Success());
      continue;
    }
    // Succeed only releases the waiting task. That the asset didn't come is told by the
    // AsyncResult inside.
    waiting.answer.Succeed(Failure(AssetSystemResultCode::DownloadPaused,
                                   "download paused, need download id: " + id + NoConnection()));
  }
}

// Walks a copy of the list, since an Update may lead to a request that adds to this entry, or to
// an end that erases it.
void ResponseUnit::InfoProgressUpdated(const std::string& infoId, float progress) {
  if (const Waiting* waiting = waiting_.Find(infoId))
    for (const Progress& held : std::vector(waiting->progresses)) held->Update(progress);
}

void ResponseUnit::InfoDownloadDidEnd(const DownloadInfo& info) {
  Waiting* const found = waiting_.Find(info.Id());
  if (!found) return;
  Waiting waiting = std::move(*found);  // whoever asks again from now on waits for the next download
  waiting_.erase(info.Id());
  // The progresses end before the answer is given, so they are complete when the awaiting code
  // resumes.
  for (const Progress& progress : waiting.progresses) progress->Complete(info.IsDownloaded());
  waiting.answer.Succeed(info.IsDownloaded()
                             ? Success()
                             : Failure(AssetSystemResultCode::DownloadFailed,
                                       info.Id() + ": " + info.ToWebRequestError("download failed")));
}
