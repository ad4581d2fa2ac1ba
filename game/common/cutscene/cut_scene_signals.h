// What cut-scenes tell the rest of the game, and the scene that they play in.
#pragma once
#include "engine/motion/cut_scene.h"

// A message on the bus, at one moment or when a clip begins.
class DispathEventEmitter : public CutSceneMarker {
 public:
  std::string eventName;
  COMPONENT(CutSceneMarker, eventName)

 protected:
  void OnReached(CutScene& scene) override;
};
class GameEventClip : public CutSceneClip {
 public:
  std::string eventName;
  COMPONENT(CutSceneClip, eventName)

 protected:
  void OnBegin() override;
};

// The cut-scene waits here until somebody plays it on.
class PauseMarker : public CutSceneMarker {
 public:
  COMPONENT(CutSceneMarker)

 protected:
  void OnReached(CutScene& scene) override { scene.Pause(); }
};

class SoundMarker : public CutSceneMarker {
 public:
  std::string clip;
  COMPONENT(CutSceneMarker, clip)

 protected:
  void OnReached(CutScene& scene) override;
};

// From there on only what stands nearer to the camera throws shadows on things.
class QualitySettingClip : public CutSceneClip {
 public:
  float value = 8;  // in metres
  COMPONENT(CutSceneClip, value)

 protected:
  void OnBegin() override;
};
