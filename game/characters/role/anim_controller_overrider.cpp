/*
 * Swaps clips of animation controllers for loaded ones of the same name, and can put the former
 * ones back. Load fills `clips_` from the controllers in `ids_`; while that is empty, Override
 * changes nothing. Override notes the former clips of each controller in `targets_`, from which
 * Resume restores one controller and Release all of them.
 */
#include "game/characters/role/anim_controller_overrider.h"

#include <algorithm>

Task<> AnimControllerOverrider::Load() {
  if (IsLoaded()) co_return;
  const auto group = AssetManager::LoadAssetsAsync<AnimatorController>(ids_);
  co_await group.Task();
  if (group.Status() != AsyncResultStatus::Succeeded) {
    for (const AssetLoadHandle<AnimatorController>& load : group.handles) load.Release();
    co_return;
  }
  group_ = group;
  for (const AssetLoadHandle<AnimatorController>& load : group_.handles)
    for (const Ref<AnimationClip>& clip : load.Content()->clips) clips_[clip->name] = clip;
}

void AnimControllerOverrider::Override(AnimatorController& controller) {
  std::vector<ClipPair> pairs = controller.Overrides();
  auto known =
      std::ranges::find(targets_, &controller, [](const Target& one) { return one.controller.Get(); });
  if (clips_.empty() || pairs.empty()) return;
  if (known == targets_.end()) known = targets_.insert(known, {&controller, {}});
  for (ClipPair& pair : pairs) {
    const Ref<AnimationClip>* other = clips_.Find(pair.own->name);
    if (!other) continue;
    // Noted only once: on a second call `inUse` is already the replacement, and the former clip
    // would be lost.
    if (!known->before.Find(pair.own->name)) known->before[pair.own->name] = pair.inUse;
    pair.inUse = *other;
  }
  controller.Override(pairs);
}

void AnimControllerOverrider::PutBack(const Target& target) {
  if (!target.controller) return;
  std::vector<ClipPair> pairs = target.controller->Overrides();
  for (ClipPair& pair : pairs)
    if (const Ref<AnimationClip>* before = target.before.Find(pair.own->name)) pair.inUse = *before;
  target.controller->Override(pairs);
}

void AnimControllerOverrider::Resume(AnimatorController& controller) {
  std::erase_if(targets_, [&](const Target& target) {
    if (target.controller.Get() != &controller) return false;
    PutBack(target);
    return true;
  });
}

void AnimControllerOverrider::Release() {
  // Controllers get their former clips back first, while the loaded ones are still held.
  for (const Target& target : targets_) PutBack(target);
  targets_.clear();
  clips_.clear();
  for (const AssetLoadHandle<AnimatorController>& load : group_.handles) load.Release();
  group_ = {};
}
