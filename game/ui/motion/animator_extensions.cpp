/*
 * Finds clips through an animator's controller by name, plays them to their end, and adds or
 * clears their events. Without a controller or a matching clip, the event functions change
 * nothing.
 */
#include "game/ui/motion/animator_extensions.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/motion/animator.h"

namespace AnimatorExtensions {

AnimationClip* GetClip(const Animator* animator, const std::string& clipName) {
  const AnimatorController* controller = animator && !clipName.empty() ? animator->Controller() : nullptr;
  return controller ? controller->FindClip(clipName) : nullptr;
}

Routine WaitForPlay(Ref<Animator> animator, std::string clipName) {
  if (!animator) co_return;
  animator->Play(clipName);
  co_await Seconds(animator->ClipLength(clipName));
}

void AddEvent(Animator& animator, const std::string& clipName, const std::string& eventFunctionName,
              float time) {
  AnimationClip* clip = GetClip(&animator, clipName);
  if (!clip) return;
  // An animator passes the events of a clip in their order.
  const auto place = std::ranges::upper_bound(clip->events, time, {}, &ClipEvent::time);
  // upper_bound puts the new event behind those of the same time, so events added for one time
  // keep the order in which they were added.
  clip->events.insert(place, {.time = time, .operation = eventFunctionName, .argument = {}});
}

void CleanAllEvent(Animator& animator) {
  AnimatorController* controller = animator.Controller();
  if (!controller) return;
  // This clears all events of the clips, not just those from AddEvent, for everyone who shares
  // them.
  for (const Ref<AnimationClip>& clip : controller->clips) clip->events.clear();
}

}  // namespace AnimatorExtensions
