// Help with animators by the names of their clips. How long a clip is tells Animator::ClipLength.
#pragma once
#include <string>

#include "engine/base/routine.h"

class AnimationClip;
class Animator;

namespace AnimatorExtensions {

// Null when anything is missing.
AnimationClip* GetClip(const Animator* animator, const std::string& clipName);
// Plays the state of that name to the clip's end.
Routine WaitForPlay(Ref<Animator> animator, std::string clipName);
// Clips are shared: everyone who plays this one has the event from now on.
void AddEvent(Animator& animator, const std::string& clipName, const std::string& eventFunctionName,
              float time);
void CleanAllEvent(Animator& animator);

}  // namespace AnimatorExtensions
