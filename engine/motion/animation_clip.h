// Authored movement: clips, and the controllers that hold them, from content/animations/<path>.xml:
//
//   <Animations default="idle">
//     <Clip name="open" length="0.28">
//       <Track of="card" field="scale" curve="0:0.92, 0.2:1.02, 0.28:1"/>     the object itself without "of"
//       <Track field="alpha" curve="0:0, 0.14:1"/>
//       <Event time="0.1" call="OnVibrate" argument="Soft"/>
//     </Clip>
//     <State name="idle" clip="breathe" layer="0" loop="true" speed="1"/>      a clip without one is a state too
//     <Parameter name="speed" value="0.5"/>  <Parameter name="jump" trigger="true"/>
//     <Transition from="idle" to="walk" when="speed > 0.2"/>     also "calm", "!calm", "mood = 2", "calm, speed < 1"
//     <Transition from="open" to="idle"/>                        without "when": at the end of the state
//   </Animations>
//
// Fields of an object: x, y, z, rotation (about z), rotationX, rotationY, scale, scaleX, scaleY, width, height,
// alpha, active; else "Component.field": a number, a truth value, or a colour's part as "Image.color.a".
#pragma once
#include <string>
#include <vector>

#include "engine/base/curve.h"
#include "engine/base/dict.h"
#include "engine/base/ref.h"

struct AnimationTrack {
  std::string of, field;
  Curve curve;
};

struct ClipEvent {
  float time = 0;
  std::string operation, argument;
};

class AnimationClip : public Object {
 public:
  std::string name;
  float length = 0;
  std::vector<AnimationTrack> tracks;
  std::vector<ClipEvent> events;  // shared by everyone who plays the clip
};

struct AnimationState {
  std::string name;
  Ref<AnimationClip> clip;
  int layer = 0;
  bool loops = false;
  float speed = 1;
};

struct AnimationParameter {
  float value = 0;
  bool isTrigger = false;  // 0 again once a transition has followed it
};

struct AnimationCondition {
  std::string parameter;
  char comparison = '!';  // <, >, =, or ! for "differs"
  float value = 0;
};

struct AnimationTransition {
  std::string from, to;  // states of one layer; from any state without `from`
  std::vector<AnimationCondition> when;
};

class AnimatorController : public Object {
 public:
  Dict<std::string, AnimationParameter> parameters;
  std::vector<AnimationTransition> transitions;  // the first that holds counts
  std::vector<Ref<AnimationClip>> clips;
  std::vector<AnimationState> states;  // the first of each layer is its default

  AnimationClip* FindClip(std::string_view name) const;  // the first of that name
  // Null when there is none. Kept once loaded.
  static AnimatorController* Load(const std::string& path);
  // Mistakes are logged.
  static Ref<AnimatorController> Parse(const std::string& path, std::string_view text);
  static void Forget();
};
