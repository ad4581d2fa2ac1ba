// Animator: plays the states of a controller on an object and what is below it.
//
// Switched off, it freezes its pose and goes on from there; deactivating the object forgets the state, and the
// next activation begins with the default one. It writes only what its clips animate, every frame. An unknown
// state or a missing controller does nothing.
#pragma once
#include "engine/motion/animation_clip.h"
#include "engine/scene/component.h"

struct TypeInfo;

class Animator : public Component {
 public:
  std::string controller;  // its path, see animation_clip.h
  float speed = 1;
  bool realTime = false;  // goes on while the game's time stands still

  void Play(std::string_view state);  // from its start, in whichever layer holds it
  void Play(std::string_view state, int layer, float normalizedTime);  // layer -1: all
  void PlayState(std::string state) { Play(state); }                   // for templates and clip events
  void Set(std::string_view parameter, float value);                   // unknown ones are ignored
  void Trigger(std::string_view parameter) { Set(parameter, 1); }
  float Value(std::string_view parameter) const;
  void Advance(float seconds);  // now; by 0 it applies the pose at once
  AnimatorController* Controller() const;
  void SetController(Ref<AnimatorController> newController);  // begins with its default state
  float ClipLength(std::string_view clip) const;              // 0 when anything is missing
  bool IsPlaying(std::string_view state) const;               // and has not reached its end

  static void AdvanceAll();  // the frame's animation step
  COMPONENT(Component, controller, speed, realTime)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  struct Target {  // where a track writes
    Ref<SceneObject> object;
    Ref<Component> component;
    const TypeInfo* type = nullptr;  // of the field
    std::size_t offset = 0;
    int part = -1;  // of a colour
  };
  struct Playing {
    const AnimationState* state = nullptr;
    float time = 0;
    std::vector<Target> targets;  // one for each track, found when the state begins
  };
  void BeginDefaults();
  void Begin(const AnimationState& state, float time);
  void Pose(std::size_t layer);
  void Pass(std::size_t layer);  // into the next state, when a transition leads there
  void RaiseEvents(const Playing& playing, float from, float to, bool withFirst);
  Target Find(const AnimationTrack& track) const;
  static void Write(const Target& target, const std::string& field, float value);

  Ref<AnimatorController> loaded_;
  std::vector<Playing> layers_;
  Dict<std::string, AnimationParameter> parameters_;
};
