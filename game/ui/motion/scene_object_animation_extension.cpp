/*
 * Both fades set the starting alpha at once and leave the rest to a tween.
 */
#include "game/ui/motion/scene_object_animation_extension.h"

#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"

namespace SceneObjectAnimationExtension {

static void Fade(SceneObject* target, float from, float to, float time, std::function<void()> endAction) {
  if (!target) return;
  // The group is added when missing, and its alpha is overwritten, so a half-faded object jumps to
  // 1 or 0 first.
  target->GetOrAdd<CanvasGroup>()->alpha = from;
  Tween::Fade(target, to, time).OnDone(std::move(endAction));
}

void FadeOut(SceneObject* target, float time, std::function<void()> endAction) {
  Fade(target, 1, 0, time, std::move(endAction));
}
void FadeIn(SceneObject* target, float time, std::function<void()> endAction) {
  Fade(target, 0, 1, time, std::move(endAction));
}

}  // namespace SceneObjectAnimationExtension
