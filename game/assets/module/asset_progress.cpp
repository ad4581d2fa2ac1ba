/*
 * Keeps the latest progress, tells listeners about steps that are large enough, and ignores
 * updates after completion.
 */
#include "game/assets/module/asset_progress.h"

#include <cmath>

void AssetProgress::Update(float progress) {
  if (IsCompleted()) return;
  progress_ = progress;
  // Compared with the last value told, so small steps add up: 0.004, 0.008, 0.012 is told at
  // 0.012.
  if (std::abs(progress - lastProgress_) < Granularity) return;
  lastProgress_ = progress;
  OnUpdated(progress);
}

void AssetProgress::Complete(bool success) {
  if (IsCompleted() && isSuccessful_ == success) return;
  if (success) progress_ = 1;
  // Set before the events, so listeners already see it completed.
  OnCompleted.hasHappened_ = true;
  isSuccessful_ = success;
  OnUpdated(progress_);
  OnCompleted();
}

std::string AssetProgress::ToString() const {
  return Format("{{<{0}> {1}, ({2}, {3}), [{4}]}}", internalId_, progress_, IsCompleted(), isSuccessful_,
                Granularity);
}
