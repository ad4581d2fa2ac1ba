// CutScene: plays clips on named tracks, side by side, and passes markers. It is a template like any other:
//
//   <CutScene length="3">
//     <CutSceneTrack name="client">                             each track leads one thing, which code binds to it
//       <StateClip clip="walk"/>
//       <StateClip clip="standby" start="1.1" crossDuration="0.2"/>
//     </CutSceneTrack>
//     <CutSceneMarker time="1.5" call="Tell" argument="half"/>  an operation of a component beside the CutScene
//   </CutScene>
//
//   scene->Bind("client", mila->Owner());
//   scene->Play();
//
// At its end it stops and holds its last pose; what it moved stays where it is. A pause holds all poses, until code
// plays a state on an animator; playing on takes that one back. Speed 0 holds everything, whatever code plays.
#pragma once
#include "engine/base/event.h"
#include "engine/scene/component.h"

class CutScene;
class CutSceneClip;

class CutSceneTrack : public Component {
 public:
  Ref<Object> bound;  // a scene object, or a component
  SceneObject* BoundObject() const;
  const std::vector<CutSceneClip*>& Clips() const { return clips_; }  // in order of time
  CutSceneClip* Clip(std::string_view name) const;                    // the first one of that name, or null
  COMPONENT(Component)

 private:
  friend class CutScene;
  std::vector<CutSceneClip*> clips_;
};

// One piece of a track. Derive from it for a kind of your own (cut_scene_clips.h has the engine's); unbound tracks call
// nothing.
class CutSceneClip : public Component {
 public:
  float start = 0, length = 0;  // without a length it lasts until the next one on its track, or the end
  float End() const { return end_; }
  bool IsOn() const { return isOn_; }
  COMPONENT(Component, start, length)

 protected:
  virtual void OnReady() {}              // the cut-scene begins, or jumps
  virtual void OnBegin() {}              // its time has come
  virtual void OnStep(float) {}          // each frame, with the seconds since its start
  virtual void OnHold(bool) {}           // the cut-scene pauses within it, or plays on
  virtual void OnEnd() {}                // its time is over
  virtual void OnRelease() { OnEnd(); }  // the cut-scene is over: what it moved stays as it is
  void OnDestroyed() override;

  SceneObject* Bound() const { return bound_.Get(); }  // what its track leads; null once it is gone
  const CutSceneTrack& Track() const { return *track_; }
  CutScene& Scene() const { return *scene_; }

 private:
  friend class CutScene;
  Ref<CutScene> scene_;
  Ref<CutSceneTrack> track_;
  Ref<SceneObject> bound_;
  float end_ = 0;
  bool isOn_ = false;
};

// Reached once each time it is passed, in order of time; a jump leaves out those between. It calls an operation of the
// components beside the CutScene; derive from it for markers that do more.
class CutSceneMarker : public Component {
 public:
  float time = 0;
  std::string call, argument;
  COMPONENT(Component, time, call, argument)

 protected:
  virtual void OnReached(CutScene& scene);  // may jump, stop or destroy it

 private:
  friend class CutScene;
};

class CutScene : public Component {
 public:
  float length = 0;  // without one, until its last clip or marker
  float speed = 1;

  Event<> onEnded;

  bool Bind(std::string_view track, Object* target);  // false when there is no such track
  CutSceneTrack* Track(std::string_view name) const;

  void Play();  // from where it stands; from its start when it has ended
  void Pause();
  void Stop();  // lets go of everything, and stands at its start
  bool IsPlaying() const { return state_ == Playing; }
  bool IsPaused() const { return state_ == Paused; }

  float Time() const { return time_; }
  float Length() const { return length_; }
  bool Covers(const CutSceneClip& clip) const;  // at the present time
  // Never beyond its end. One that was hidden while it waited shows again, and plays on.
  void SetTime(float seconds);

  static void AdvanceAll();  // the frame's step, before animators
  COMPONENT(Component, length, speed)

 protected:
  void OnCreated() override { Prepare(); }
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  enum State { Waiting, Playing, Paused, Ended };
  void Prepare();
  void Advance(float seconds);
  void Move();  // all clips to the present time
  void PassMarkers();

  std::vector<CutSceneTrack*> tracks_;
  std::vector<CutSceneMarker*> markers_;  // in order of time
  std::size_t nextMarker_ = 0;
  float length_ = 0, time_ = 0;
  int jumps_ = 0;
  State state_ = Waiting;
  bool isPrepared_ = false;
};
