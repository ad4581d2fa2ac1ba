// Fades an object with all below it. Without an object nothing happens, and the end is never told.
#pragma once
#include <functional>

class SceneObject;

namespace SceneObjectAnimationExtension {

void FadeOut(SceneObject* target, float time, std::function<void()> endAction = {});
void FadeIn(SceneObject* target, float time, std::function<void()> endAction = {});

}  // namespace SceneObjectAnimationExtension
