/*
 * Halts or moves the time of its cut-scene when the clip begins and its condition is met; a jump
 * to a marker searches the clips of its own track.
 */
#include "game/common/cutscene/time_machine_clip.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(TimeMachineClip)

void TimeMachineClip::OnBegin() {
  if (!ConditionMet()) return;
  if (action == TimeMachineAction::Pause) return Scene().Pause();
  if (action == TimeMachineAction::JumpToTime) return Scene().SetTime(timeToJumpTo);
  if (action != TimeMachineAction::JumpToMarker) return;
  // Without a match the time simply runs on.
  for (CutSceneClip* clip : Track().Clips())  // the first one of that name counts
    if (const auto* place = As<TimeMachineClip>(clip);
        place && place->action == TimeMachineAction::Marker && place->markerLabel == markerToJumpTo)
      return Scene().SetTime(place->start);
}
