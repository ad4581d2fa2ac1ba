// The kinds of clips that every cut-scene knows. Light is an object like any other: a PoseClip turns it.
#pragma once
#include "engine/motion/animator.h"
#include "engine/motion/cut_scene.h"

class CameraDriver;
class VirtualCamera;

// Leads its object, and what is below, through a clip of content/animations.
class PoseClip : public CutSceneClip {
 public:
  std::string clip;  // "stage/ways/come_in": the clip come_in of stage/ways.xml
  float fade = 0;    // seconds from what shows before
  bool loops = false;
  COMPONENT(CutSceneClip, clip, fade, loops)

 protected:
  void OnBegin() override;
  void OnStep(float seconds) override;
  void OnEnd() override;

 private:
  Ref<AnimationClip> played_;
  Ref<LaidClip> shown_;
};

// Lets an animator pass into a state, which goes on after the clip.
class StateClip : public CutSceneClip {
 public:
  std::string clip;         // the state's name
  float crossDuration = 0;  // of the state's length
  bool isApplyRoot = false, isApplyTransform = false;
  Quaternion rotation;  // of its object, when that is applied
  COMPONENT(CutSceneClip, clip, crossDuration, isApplyRoot, isApplyTransform, rotation)

 protected:
  void OnBegin() override;
  void OnStep(float seconds) override;
  void OnHold(bool isHeld) override;
  void OnEnd() override;

 private:
  Animator* Led() const;
  void Begin();
};

// Its object is active while the clip lasts, and at no other time of the cut-scene.
class ActiveClip : public CutSceneClip {
 public:
  COMPONENT(CutSceneClip)

 protected:
  void OnReady() override;
  void OnBegin() override;
  void OnEnd() override { OnReady(); }
  void OnRelease() override {}
};

// Shows what a virtual camera sees: one below the cut-scene, or below the object of its track.
class ShotClip : public CutSceneClip {
 public:
  std::string camera;  // its name
  float fade = 0;      // seconds from the shot before, or from what shows without the cut-scene
  COMPONENT(CutSceneClip, camera, fade)

 protected:
  void OnStep(float seconds) override;
  void OnEnd() override;
  void OnRelease() override;

 private:
  VirtualCamera* Camera() const;
  Ref<CameraDriver> driver_;
};
