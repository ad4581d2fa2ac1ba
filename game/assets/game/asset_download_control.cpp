/*
 * Fetches groups of assets in the background and tries each again until it succeeds. downloads_
 * holds the state: no entry means never asked for, an open one means under way, a completed one
 * means ready. Download starts AsyncDownload, which waits for GameAssetLogic to start, repeats
 * Try, and then announces the group.
 */
#include "game/assets/game/asset_download_control.h"

#include "engine/base/task_wait.h"

constexpr float secondsBetweenTries = 20;

Ref<AssetProgress> AssetDownloadControl::Progress(const std::string& groupId) const {
  const Ref<AssetProgress>* progress = downloads_.Find(groupId);
  return progress ? *progress : nullptr;
}

bool AssetDownloadControl::IsAssetReady(const std::string& groupId) const {
  const Ref<AssetProgress> progress = Progress(groupId);
  return progress && progress->IsCompleted();
}

bool AssetDownloadControl::InDownloading(const std::string& groupId) const {
  const Ref<AssetProgress> progress = Progress(groupId);
  return progress && !progress->IsCompleted();
}

void AssetDownloadControl::Download(AssetDownloadData item) {
  // Entries stay after completion, so asking again for a finished group does nothing.
  if (!Progress(item.GroupId)) AsyncDownload(std::move(item)).Forget();
}

// Takes the item by value because the task goes on after Download has returned.
Task<> AssetDownloadControl::AsyncDownload(AssetDownloadData item) {
  // Entered before the first wait, so that a further Download of this group finds it meanwhile.
  const Ref<AssetProgress> progress = downloads_[item.GroupId] = MakeRef<AssetProgress>();
  co_await GameAssetLogic::Instance().UntilStarted();
  while (!co_await Try(item)) co_await Seconds(secondsBetweenTries);
  // Completed before the announcement, so that a listener asking IsAssetReady is told yes.
  progress->Complete(true);
  OnAssetReadyAction(item.GroupId);
}

Task<bool> AssetDownloadControl::Try(const AssetDownloadData& item) {
  if (!item.GetAssetList) co_return false;
  LogUtil::LogInfo(this, "DownLoadAsset", "Asset start download - " + item.GroupId);
  const Ref<StrategicProgress> progress = MakeRef<StrategicProgress>();
  const Ref<AssetProgress> whole = Progress(item.GroupId);
  // Each try has a progress of its own, passed on to the one that callers of Progress hold. The
  // lambda's Ref keeps that one alive.
  progress->OnUpdated.Add(whole.Get(), [whole](float value) { whole->Update(value); });
  const AsyncResult<> result = co_await GameAssetLogic::Instance().PrepareAsync(
      item.GetAssetList(), StrategicLogicUtil::GetOnDemandByPlayerTrigger(item.GroupId, true), progress);
  // Any other status counts as failed and leads to another try after the pause.
  const bool isReady = result.Status == AsyncResultStatus::Succeeded;
  LogUtil::LogInfo(this, "DownLoadAsset",
                   Format("Asset download result = {0} - {1}", isReady ? "True" : "False", item.GroupId));
  co_return isReady;
}
