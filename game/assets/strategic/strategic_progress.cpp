/*
 * Joins the progresses of several groups into one: each change of a group recomputes the mean, and
 * the end of the last one completes the whole. Add the groups before the first can end, or the
 * whole completes too early.
 */
#include "game/assets/strategic/strategic_progress.h"

void StrategicProgress::AddAssetGroup(const Ref<AssetGroup>& assetGroup) {
  // Adding a group again keeps its progress and doesn't subscribe twice.
  if (groups_.contains(assetGroup->InstanceId())) return;
  const Ref<AssetProgress> progress = MakeRef<AssetProgress>();
  groups_[assetGroup->InstanceId()] = progress;
  progress->OnUpdated.Add<&StrategicProgress::OnGroupUpdated>(this);
  progress->OnCompleted.Add<&StrategicProgress::OnGroupCompleted>(this);
}

Ref<AssetProgress> StrategicProgress::GetAssetGroupProgress(const Ref<AssetGroup>& assetGroup) const {
  const Ref<AssetProgress>* progress = assetGroup ? groups_.Find(assetGroup->InstanceId()) : nullptr;
  return progress ? *progress : nullptr;
}

void StrategicProgress::OnGroupUpdated(float) {
  float sum = 0;
  for (const auto& [group, progress] : groups_) sum += progress->Progress();
  // Each group weighs the same, however many assets it has: 0.5 and 1 give 0.75.
  Update(sum / static_cast<float>(groups_.size()));
}

void StrategicProgress::OnGroupCompleted() {
  bool success = true;
  for (const auto& [group, progress] : groups_) {
    // A failed group doesn't end the whole early; it only makes the final result a failure.
    if (!progress->IsCompleted()) return;
    success = success && progress->IsSuccessful();
  }
  Complete(success);
}
