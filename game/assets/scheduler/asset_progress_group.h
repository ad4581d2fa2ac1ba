// AssetProgressGroup: one progress that follows several others, each with a weight. It is complete when all
// of them are. Keep the group as long as they run.
#pragma once
#include "engine/base/dict.h"
#include "game/assets/module/asset_progress.h"

class AssetProgressGroup : public Object {
 public:
  explicit AssetProgressGroup(Ref<IAssetProgress> totalProgress) : _totalProgress(std::move(totalProgress)) {}

  Ref<AssetProgress> AddProgress(float weight) { return AddProgress(MakeRef<AssetProgress>(), weight); }
  Ref<AssetProgress> AddProgress(const Ref<AssetProgress>& subProgress, float weight);
  void RemoveProgress(const Ref<AssetProgress>& subProgress);

 private:
  struct SubProgress {
    Ref<AssetProgress> progress;
    float weight = 0;
  };
  void UpdateSubProgress(float) { RefreshSubProgress(); }
  void RefreshSubProgress();
  void CompleteSubProgress();
  float TotalWeight() const;

  Ref<IAssetProgress> _totalProgress;
  Dict<std::int64_t, SubProgress> _subProgresses;  // by instance id
};
