/*
 * Turns the markers reached in a cut-scene into global events. A marker looks for the
 * ScoreTimeline on the cut-scene's owner and hands itself over; HandleMarker then dispatches the
 * event that belongs to its signal type, or changes the scene's speed directly.
 */
#include "game/missions/results/score_timeline.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/core/basics/global_event.h"

REGISTER_TYPE(ScoreSignalEmitter)
REGISTER_TYPE(ScoreTimeline)

void ScoreSignalEmitter::OnReached(CutScene& scene) {
  // Without a ScoreTimeline beside the cut-scene the marker passes silently.
  if (auto* reader = scene.Owner()->Get<ScoreTimeline>()) reader->HandleMarker(scene, *this);
}

void ScoreTimeline::HandleMarker(CutScene& scene, const ScoreSignalEmitter& marker) {
  switch (marker.scoreSignalType) {
    case ScoreSignalType::ScoreAni:
      return GlobalEvent::DispatchEvent(SCORE_ANI_EVENT, marker.scoreType);
    case ScoreSignalType::Bonus:
      return GlobalEvent::DispatchEvent(SCORE_ANI_BONUS);
    case ScoreSignalType::Final:
      return GlobalEvent::DispatchEvent(SCORE_ANI_FINAL);
    case ScoreSignalType::Finish:
      return GlobalEvent::DispatchEvent(SCORE_ANI_FINISH);
    case ScoreSignalType::End:
      return GlobalEvent::DispatchEvent(SCORE_ANI_END);
    case ScoreSignalType::Speed:
      // 0.5 slows the scene and 1 is still accepted, while 1.5 leaves the present speed as it was.
      if (marker.speed <= 1) scene.speed = marker.speed;  // it may slow down, never hurry
      return;
    case ScoreSignalType::TakePhoto:
      return GlobalEvent::DispatchEvent(SCORE_ANI_TAKEPHOTO);
    case ScoreSignalType::None:
      return;
  }
}
