// Authored movement: clips, and the controllers that hold them, from content/animations/<path>.xml:
//
//   <Animations default="idle">
//     <Clip name="open" length="0.28">                                         text="laugh": what the solver plays
//       <Track of="card" field="scale" curve="0:0.92, 0.2:1.02, 0.28:1"/>     the object itself without "of"
//       <Track field="alpha" curve="0:0, 0.14:1"/>
//       <Turn of="Head" keys="0: 0 0 0, 0.3: 14 0 0, 0.6: 0 0 0"/>            a bone: degrees about x, y and z
//       <Event time="0.1" call="OnVibrate" argument="Soft"/>
//     </Clip>
//     <Layer name="Base"/> <Layer name="Morph Layer" weight="0.5"/> <Layer name="Nod" adds="true"/>
//     <State name="idle" clip="breathe" layer="Base" loop="true" speed="1"/>   a clip without one is a state too
//     <Parameter name="speed" value="0.5"/>  <Parameter name="jump" trigger="true"/>
//     <Transition from="idle" to="walk" when="speed > 0.2"/>     also "calm", "!calm", "mood = 2", "calm, speed < 1"
//     <Transition from="open" to="idle" fade="0.2"/>             without "when": at the end of the state
//   </Animations>
//
// Fields of an object: x, y, z, rotation (about z), rotationX, rotationY, scale, scaleX, scaleY, width, height,
// alpha, active; else "Component.field": a number, a truth value, a colour's part as "Image.color.a",
// or a model's shape as "ModelRenderer.shape.smile".
// Bones need <Turn> and <Place>: they take the shortest way between two keys, and between two states.
//
// Clips for bones may also come from a file that the build worked out (bone_clips.h), or be a text that a solver of the
// game turns into bones (pose_solver.h).
#pragma once
#include <string>
#include <vector>

#include "engine/base/curve.h"
#include "engine/base/dict.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"

struct BoneClip;
struct BoneClips;

struct AnimationTrack {
  std::string of, field;
  Curve curve;
};

struct BoneKeys {  // how a bone is turned, or where it is, against its parent
  std::string of;
  bool isPlace = false;
  std::vector<float> times;
  std::vector<Vector4> values;
  Vector4 At(float time) const;  // soft at each key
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
  std::vector<BoneKeys> bones;
  std::shared_ptr<const BoneClip> movement;  // of all bones
  std::string text;                          // or what the solver plays
  std::vector<ClipEvent> events;             // shared by everyone who plays the clip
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
  float fade = 0;
};

struct AnimationLayer {
  std::string name;
  float weight = 1;
  bool adds = false;  // what its clips change from their first moment on is laid over all other layers
};

struct ClipPair {
  Ref<AnimationClip> own, inUse;
};

class AnimatorController : public Object {
 public:
  Dict<std::string, AnimationParameter> parameters;
  std::vector<AnimationTransition> transitions;  // the first that holds counts
  std::vector<Ref<AnimationClip>> clips;
  std::vector<AnimationState> states;  // the first of each layer is its default
  std::vector<AnimationLayer> layers{AnimationLayer()};

  AnimationClip* FindClip(std::string_view name) const;                          // the first of that name
  const AnimationState* FindState(std::string_view name, int layer = -1) const;  // -1: in any layer
  int FindLayer(std::string_view name) const;                                    // -1 when there is none

  // One's own copy, in which other clips can take the place of the first ones. Who plays a state goes on with it.
  Ref<AnimatorController> Copy() const;
  const std::vector<ClipPair>& Overrides() const { return overrides_; }  // none for one that is no copy
  void Override(const std::vector<ClipPair>& pairs);                     // only clips of its own count
  AnimationClip* ClipOf(const AnimationState& state) const;              // the one in use; null without any

  // Null when there is none. Kept once loaded.
  static AnimatorController* Load(const std::string& path);
  // "stage/ways/come_in": the clip come_in of stage/ways.xml. Null when there is none, which the log says.
  static Ref<AnimationClip> LoadClip(const std::string& path);
  // A state for each movement of a file; nothing plays by itself.
  static Ref<AnimatorController> Of(const std::shared_ptr<const BoneClips>& movements);
  // Mistakes are logged.
  static Ref<AnimatorController> Parse(const std::string& path, std::string_view text);
  static void Forget();

 private:
  std::vector<ClipPair> overrides_;
};
