// Animator: plays the states of a controller on an object and what is below it.
//
//   animator->Play("open");                        // at once
//   animator->CrossFade("walk", 0.3f);             // within 0.3 seconds
//   animator->CrossFade("walk", animator->StateLength("walk") * 0.25f);   // or a share of its length
//
// It writes only what its clips move, every frame: what a state doesn't move stays as it is. Where two states or
// layers move the same thing it is mixed, and bones take the shortest way. An unknown state or a missing controller
// does nothing. Switched off, it freezes its pose and goes on from there; deactivating the object forgets the state,
// unless `keepsState` says otherwise, and the next activation begins with the default one.
#pragma once
#include "engine/base/event.h"
#include "engine/motion/played_clip.h"
#include "engine/scene/component.h"

class PoseSolver;

// A clip that code plays over the states of an animator, at a time that it sets, until it is destroyed.
class LaidClip : public Object {
 public:
  float time = 0, weight = 1;
  bool isShown = true;
};

class Animator : public Component {
 public:
  std::string controller;  // its path, see animation_clip.h
  float speed = 1;
  bool realTime = false;    // goes on while the game's time stands still
  bool keepsState = false;  // while its object is inactive
  bool rootMotion = false;  // its first bone's way along the ground moves the object

  Event<const std::string&> onLeft;  // the name of a state whose place another one takes

  // Layer -1: whichever holds the state. `share` is where it begins, of its length. False when it is unknown.
  bool Play(std::string_view state, int layer = -1, float share = 0) {
    return CrossFade(state, 0, layer, share);
  }
  bool CrossFade(std::string_view state, float seconds, int layer = -1, float share = 0);
  void PlayState(std::string state) { Play(state); }  // for templates and clip events

  bool IsCurrent(std::string_view state) const;  // also while it fades in
  bool IsPlaying(std::string_view state) const;  // and has not reached its end
  bool HasEnded(int layer = 0) const;            // its current state, which holds its last pose
  const std::string& Current(int layer = 0) const;
  float Played(int layer = 0) const;  // seconds within the current state; those of a loop begin anew
  float StateLength(std::string_view state) const;
  float ClipLength(std::string_view clip) const;  // 0 when anything is missing, as above

  void Set(std::string_view parameter, float value);  // unknown ones are ignored
  void Trigger(std::string_view parameter) { Set(parameter, 1); }
  float Value(std::string_view parameter) const;

  int Layer(std::string_view name) const;  // -1 when there is none
  void SetLayerWeight(int layer, float weight);
  float LayerWeight(int layer) const;

  // What a clip changes from its first moment on is added to all that shows; without names of bones, all of it.
  Ref<LaidClip> Add(Ref<AnimationClip> clip, std::vector<std::string> bones = {});
  // For cut-scenes: in place of what the states say, until code plays one. Then `isShown` waits to be set again.
  Ref<LaidClip> Show(Ref<AnimationClip> clip);
  float pace = 1;  // of the cut-scene that leads it; a state that code plays goes on at its own

  AnimatorController* Controller() const;
  void SetController(Ref<AnimatorController> newController);  // begins with its default state
  void Advance(float seconds);                                // now; by 0 it applies the pose at once

  static void AdvanceAll();  // the frame's animation step
  COMPONENT(Component, controller, speed, realTime, keepsState, rootMotion)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  struct Playing : PlayedClip {
    const AnimationState* state = nullptr;
    float time = 0, before = 0;  // before: in the last step
    float fade = 0, faded = 0;
    float Share() const { return faded >= fade ? 1 : faded / fade; }
  };
  struct PlayedLayer {
    std::vector<Playing> playing;  // the last one is current; those below it fade out
    float weight = 1;
  };
  struct Laid {
    Ref<LaidClip> handle;
    PlayedClip clip;
    bool adds;
  };

  bool IsLoaded();
  void BeginDefaults();
  void Begin(const AnimationState& state, float fade, float share);
  void End(PlayedLayer& layer, std::size_t count);  // of its lowest ones
  void Step(std::size_t layer, float seconds, std::vector<ClipEvent>& due);
  void Pass(std::size_t layer);  // into the next state, when a transition leads there
  void FollowOverride(Playing& playing);
  const Playing* Top(int layer) const;
  float LengthOf(const AnimationClip* clip) const;
  int RootSlot();  // -1 unless its way moves the object
  void Travel(int root);
  void Pose(int root);

  Ref<AnimatorController> loaded_;
  std::vector<PlayedLayer> layers_;
  std::vector<Laid> laid_;
  PoseMixer mixer_;
  Ref<PoseSolver> solver_;
  Ref<Rig> rig_;
  Dict<std::string, AnimationParameter> parameters_;
};
