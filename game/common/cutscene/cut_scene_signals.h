// What cut-scenes tell the rest of the game.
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

class SoundMarker : public CutSceneMarker {
 public:
  std::string clip;
  COMPONENT(CutSceneMarker, clip)

 protected:
  void OnReached(CutScene& scene) override;
};
