/*
 * Combines several progresses into one total: a weighted mean while they run, and one completion
 * when all have ended. Adding or removing a progress works the total out anew.
 */
#include "game/assets/scheduler/asset_progress_group.h"

Ref<AssetProgress> AssetProgressGroup::AddProgress(const Ref<AssetProgress>& subProgress, float weight) {
  if (!subProgress) return nullptr;
  // Must come before the subscriptions: OnCompleted calls back at once for a completed progress,
  // and CompleteSubProgress has to find it here.
  _subProgresses[subProgress->InstanceId()] = {subProgress, weight};
  RefreshSubProgress();
  subProgress->OnUpdated.Add<&AssetProgressGroup::UpdateSubProgress>(this);
  subProgress->OnCompleted.Add<&AssetProgressGroup::CompleteSubProgress>(this);
  return subProgress;
}

void AssetProgressGroup::RemoveProgress(const Ref<AssetProgress>& subProgress) {
  if (!subProgress || !_subProgresses.erase(subProgress->InstanceId())) return;
  subProgress->OnUpdated.Remove<&AssetProgressGroup::UpdateSubProgress>(this);
  subProgress->OnCompleted.Remove<&AssetProgressGroup::CompleteSubProgress>(this);
  RefreshSubProgress();
  // The removed one may have been the last still running, so the total may now be complete.
  CompleteSubProgress();
}

float AssetProgressGroup::TotalWeight() const {
  float weight = 0;
  for (const auto& [id, sub] : _subProgresses) weight += sub.weight;
  return weight;
}

void AssetProgressGroup::RefreshSubProgress() {
  const float weight = TotalWeight();
  float sum = 0;
  for (const auto& [id, sub] : _subProgresses) sum += sub.progress->Progress() * sub.weight;
  // Weights 1 and 3 at 0.5 and 1 give (0.5 + 3) / 4 = 0.875. Without any weight the total is 1,
  // which also avoids dividing by zero.
  AssetModuleUtil::UpdateProgress(_totalProgress, weight > 0 ? sum / weight : 1);
}

void AssetProgressGroup::CompleteSubProgress() {
  bool success = true;
  if (TotalWeight() > 0)
    for (const auto& [id, sub] : _subProgresses) {
      // One failure does not end the total early; it waits for the rest and then completes as
      // failed.
      if (!sub.progress->IsCompleted()) return;
      success = success && sub.progress->IsSuccessful();
    }
  if (_totalProgress) _totalProgress->Complete(success);
}
