// AnimControllerOverrider: a mission gives people movements of its own, and takes them back.
//
//   AnimControllerOverrider own({"anim/runway"});
//   co_await own.Load();
//   own.Override(*mila->Motion()->Controller());   // "walk" is now the one of "anim/runway"
//   own.Release();                                 // everybody moves as before
#pragma once
#include "engine/motion/animation_clip.h"
#include "game/assets/module/asset_manager.h"

class AnimControllerOverrider {
 public:
  explicit AnimControllerOverrider(std::vector<std::string> controllerIds) : ids_(std::move(controllerIds)) {}

  Task<> Load();  // when one of them fails, nothing is overridden
  bool IsLoaded() const { return !group_.handles.empty(); }

  // Only one's own copy can be changed (AnimatorController::Copy). Clips take the place of those of the same name.
  void Override(AnimatorController& controller);
  void Resume(AnimatorController& controller);
  void Release();  // all of them; it may be loaded again

 private:
  using Clips = Dict<std::string, Ref<AnimationClip>>;
  struct Target {
    Ref<AnimatorController> controller;
    Clips before;  // what was in use, by the name of its place
  };
  static void PutBack(const Target& target);

  std::vector<std::string> ids_;
  AssetLoadHandleGroup<AnimatorController> group_;
  Clips clips_;
  std::vector<Target> targets_;
};
