// StrategicProgress: the progress of several groups of assets as one. Every group weighs the same.
#pragma once
#include "engine/base/dict.h"
#include "game/assets/module/asset_progress.h"
#include "game/assets/strategic/asset_group.h"
#include "game/assets/strategic/strategy.h"

class StrategicProgress : public AssetProgress {
 public:
  DownloadVisibility Visibility = DownloadVisibility::None;  // whether the player sees it

  void AddAssetGroup(const Ref<AssetGroup>& assetGroup);
  // None: not among its groups.
  Ref<AssetProgress> GetAssetGroupProgress(const Ref<AssetGroup>& assetGroup) const;
  bool HasAssetGroups() const { return !groups_.empty(); }

 private:
  void OnGroupUpdated(float);
  void OnGroupCompleted();
  Dict<std::int64_t, Ref<AssetProgress>> groups_;  // by the groups' instance ids
};
