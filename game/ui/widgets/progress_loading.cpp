/*
 * Puts a ring over an element and fills it with the combined progress of one or more loads.
 * InitProgressLoading finds or creates the ring and clears it, and AddProgress wakes it and joins
 * each load to the group behind total_. The events of total_ move the indicator and, on success,
 * lead to ClearProgress, which hides the ring until it is used again. These events may come in the
 * middle of a call here, so total_ and parts_ can turn null on the way.
 */
#include "game/ui/widgets/progress_loading.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "game/assets/game/game_asset_util.h"

REGISTER_TYPE(ProgressLoading)

// It stays round, also over what is wider than tall.
static void Cover(SceneObject& ring, const SceneObject& parent) {
  if (!ring.Rect() || !parent.Rect()) return;
  const Vector2 own = ring.Rect()->Size(), size = parent.Rect()->Size();
  // The smaller ratio lets the ring fit both ways: 100 by 100 over 300 by 200 is scaled by 2, not
  // 3.
  const float scale = std::min(size.x / own.x, size.y / own.y);
  ring.SetLocalScale({scale, scale, 1});
}

Ref<ProgressLoading> ProgressLoading::GetOrCreate(SceneObject* parent) {
  if (!parent) return nullptr;
  Ref<ProgressLoading> ring = parent->GetInChildren<ProgressLoading>(true);
  if (!ring) ring = Instantiate<ProgressLoading>(GameAssetUtil::RESOURCES_PATH_PROGRESS_LOADING, parent);
  if (ring) Cover(*ring->Owner(), *parent);
  return ring;
}

void ProgressLoading::AddProgress(const Ref<AssetProgress>& progress, float weight) {
  if (!progress) return;
  if (!total_) {
    total_ = MakeRef<AssetProgress>();
    parts_ = MakeRef<AssetProgressGroup>(total_);
    total_->OnUpdated.Add<&ProgressLoading::UpdateProgress>(this);
    total_->OnCompleted.Add<&ProgressLoading::CompleteProgress>(this);
    Owner()->SetActive(true);
  }
  const Ref<AssetProgressGroup> parts = parts_;  // a progress that has ended already clears the ring
  parts->AddProgress(progress, weight);
  // Asked again, since CompleteProgress may have cleared total_ during the call above.
  if (total_) UpdateProgress(total_->Progress());
}

void ProgressLoading::RemoveProgress(const Ref<AssetProgress>& progress, bool clearFail) {
  if (!total_ || !progress) return;
  // One without success stays in the group and is only noted, so that a later success can remove
  // it with clearFail.
  if (!progress->IsSuccessful()) return failed_.push_back(progress);
  const Ref<AssetProgressGroup> parts = parts_;
  // failed_ is emptied before the loop: a removal may complete the total and call ClearProgress,
  // which would clear the list while it is being walked.
  if (clearFail)
    for (const Ref<AssetProgress>& failed : std::exchange(failed_, {})) parts->RemoveProgress(failed);
  parts->RemoveProgress(progress);
}

void ProgressLoading::ClearProgress() {
  // Unsubscribes first, because others may still hold total_ and its events must no longer reach
  // this ring.
  if (total_) {
    total_->OnUpdated.RemoveAll(this);
    total_->OnCompleted.RemoveAll(this);
  }
  total_ = nullptr;
  parts_ = nullptr;
  failed_.clear();
  if (Owner() && !Owner()->IsDying()) Owner()->SetActive(false);
}

void ProgressLoading::UpdateProgress(float progress) {
  constexpr float least = 0.15f;  // it turns, also while its turn to be fetched is still to come
  // A progress of 0.05 shows as 0.15, one of 0.6 as it is.
  if (indicator) indicator->amount = std::max(progress, least);
}

void ProgressLoading::CompleteProgress() {
  // A total that completes without success leaves the ring visible and its parts in place.
  if (total_ && total_->IsSuccessful()) ClearProgress();
}

Ref<ProgressLoading> ProgressUtil::InitProgressLoading(SceneObject* parent,
                                                       const AssetLoadHandle<Sprite>& load,
                                                       const AssetLoadHandle<ImageMaterial>& material) {
  if (Image* own = parent ? parent->Get<Image>() : nullptr) own->Destroy();
  const Ref<ProgressLoading> ring = InitProgressLoading(parent);
  if (!ring) return nullptr;
  // With a material the sprite weighs 0.95 and leaves 0.05 for the material; alone it has the full
  // weight of 1.
  if (load) ring->AddProgress(load.Progress(), material ? 0.95f : 1);
  if (material) ring->AddProgress(material.Progress(), 0.05f);
  return ring;
}

Ref<ProgressLoading> ProgressUtil::InitProgressLoading(SceneObject* parent) {
  const Ref<ProgressLoading> ring = ProgressLoading::GetOrCreate(parent);
  // A ring that is used again must drop the loads of the request before, or they would go on
  // moving it.
  if (ring) ring->ClearProgress();
  return ring;
}
