// TimeMachineClip: a place on a cut-scene's track that bends its time: it jumps or waits there. A clip with the action
// Marker only gives a moment a name to jump to.
#pragma once
#include "engine/base/enumeration.h"
#include "engine/motion/cut_scene.h"

ENUM(TimeMachineAction, int, Marker = 0, JumpToTime = 1, JumpToMarker = 2, Pause = 3)
ENUM(TimeMachineCondition, int, Always = 0, Never = 1, Dialog = 2)

class TimeMachineClip : public CutSceneClip {
 public:
  TimeMachineAction action = TimeMachineAction::Marker;
  TimeMachineCondition condition = TimeMachineCondition::Always;
  std::string markerToJumpTo, markerLabel;
  float timeToJumpTo = 0;
  bool isNPC = false, isHasDialog = false;  // of the dialogue that a condition waits for

  bool ConditionMet() const { return condition == TimeMachineCondition::Always; }
  COMPONENT(CutSceneClip, action, condition, markerToJumpTo, markerLabel, timeToJumpTo, isNPC, isHasDialog)

 protected:
  void OnBegin() override;
};
