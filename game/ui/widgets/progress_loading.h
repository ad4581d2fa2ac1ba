// ProgressLoading: a ring that fills while something is on its way to this phone (parts/LoadingRing).
#pragma once
#include "engine/scene/component.h"
#include "game/assets/module/asset_progress.h"

class Image;

class ProgressLoading : public Component {
 public:
  Ref<Image> indicator;

  void Follow(const Ref<AssetProgress>& progress);  // until it is completed; a newer one takes its place
  COMPONENT(Component, indicator)

 private:
  void OnUpdated(float progress);
  void OnCompleted();
  Ref<AssetProgress> progress_;
};
