// ProgressUI: lists over the game what is being downloaded, prepared and loaded, for developers. It begins as one bar at the
// upper edge; a tap opens the rows, one for each, and what has succeeded leaves after a moment.
#pragma once
#include <vector>

#include "game/assets/module/asset_progress.h"
#include "game/core/start/mono_singleton.h"

class Image;
class Text;

class ProgressUIIndicator : public Component {
 public:
  Ref<Image> progressImage;

  void SetProgress(const Ref<AssetProgress>& progress, const Color& color);
  float Progress() const { return progress_ ? progress_->Progress() : 0; }
  bool IsSuccessful() const { return progress_ && progress_->IsSuccessful(); }
  COMPONENT(Component, progressImage)

 private:
  void Show(float progress);
  Ref<AssetProgress> progress_;
};

class ProgressUIItem : public Component {
 public:
  Ref<Text> label;
  Ref<ProgressUIIndicator> indicator;

  void Init(const std::string& key, const Ref<AssetProgress>& progress, const Color& color);
  void MarkCompleted();
  COMPONENT(Component, label, indicator)
};

class ProgressUI : public Component {
 public:
  Ref<SceneObject> overviewRoot, detailRoot, itemRoot;
  Ref<ProgressUIIndicator> totalIndicator;
  Ref<ProgressUIItem> item;           // the original of a row
  float okDelay = 3, failDelay = -1;  // seconds for which a row stays once it has ended; below 0: for good

  void AddProgress(const std::string& key, const Ref<AssetProgress>& progress, const Color& color);
  void SwitchToOverviewMode() { SwitchMode(false); }
  void SwitchToDetailMode() { SwitchMode(true); }
  COMPONENT(Component, overviewRoot, detailRoot, itemRoot, totalIndicator, item, okDelay, failDelay)

 protected:
  void OnCreated() override;

 private:
  void SwitchMode(bool toDetail);
  void RefreshProgress();
  Task<> End(Ref<ProgressUIItem> row);

  Ref<AssetProgress> total_;
  std::vector<Ref<ProgressUIItem>> rows_;
};
