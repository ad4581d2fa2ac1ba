// ProgressLoading: a ring that fills while something is on its way to this phone, and goes once it is here.
//
//   ProgressUtil::InitProgressLoading(icon->Owner(), load);   // over any element, for one load or two
//
// After a failure it stays until the next success.
#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/assets/module/asset_manager.h"
#include "game/assets/scheduler/asset_progress_group.h"

class Image;
struct ImageMaterial;
struct Sprite;

class ProgressLoading : public Component {
 public:
  Ref<Image> indicator;

  // The ring that lies over an element already, or a new one. Null without an element.
  static Ref<ProgressLoading> GetOrCreate(SceneObject* parent);

  void AddProgress(const Ref<AssetProgress>& progress, float weight);
  // `clearFail`: with a success, what failed before no longer counts.
  void RemoveProgress(const Ref<AssetProgress>& progress, bool clearFail);
  void ClearProgress();
  COMPONENT(Component, indicator)

 protected:
  void OnDestroyed() override { ClearProgress(); }

 private:
  void UpdateProgress(float progress);
  void CompleteProgress();

  Ref<AssetProgress> total_;  // null while it rests
  Ref<AssetProgressGroup> parts_;
  std::vector<Ref<AssetProgress>> failed_;
};

namespace ProgressUtil {

Ref<ProgressLoading> InitProgressLoading(SceneObject* parent);  // hidden and empty

inline Ref<ProgressLoading> InitProgressLoading(SceneObject* parent, const Ref<AssetProgress>& progress) {
  const Ref<ProgressLoading> ring = InitProgressLoading(parent);
  if (ring) ring->AddProgress(progress, 1);
  return ring;
}

template <class T>
Ref<ProgressLoading> InitProgressLoading(SceneObject* parent, const AssetLoadHandle<T>& load) {
  return InitProgressLoading(parent, load ? load.Progress() : nullptr);
}

// A picture and its material, for which the parent's own sign of waiting makes way.
Ref<ProgressLoading> InitProgressLoading(SceneObject* parent, const AssetLoadHandle<Sprite>& load,
                                         const AssetLoadHandle<ImageMaterial>& material);

}  // namespace ProgressUtil
