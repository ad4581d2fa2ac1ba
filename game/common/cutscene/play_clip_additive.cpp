/*
 * Waits until the cut-scene on its object plays, then lays one clip over an animator and, with
 * continuousUpdate, keeps it in step with the scene; the layer goes when the component does.
 */
#include "game/common/cutscene/play_clip_additive.h"

#include "engine/base/type_info.h"
#include "engine/motion/cut_scene.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(PlayClipAdditive)

void PlayClipAdditive::OnUpdate() {
  const CutScene* scene = Owner()->Get<CutScene>();
  if (!scene || !who || clip.empty()) return;
  if (!laid_) {
    if (!scene->IsPlaying()) return;
    const Ref<AnimationClip> added = AnimatorController::LoadClip(clip);
    if (!added) return clip.clear();  // told once
    laid_ = who->Add(added, mask);
    startDirectorTime_ = scene->Time();
    laid_->time = startClipTime * added->length;
  }
  // Laid at scene time 3 with startClipTime 0.5, the clip stands at 1.5 when the scene reaches 4.
  if (continuousUpdate) laid_->time = scene->Time() + startClipTime - startDirectorTime_;
}

void PlayClipAdditive::OnDestroyed() {
  if (laid_) laid_->Destroy();
}
