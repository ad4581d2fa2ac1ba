// ScoreTimeline: stands beside the cut-scene in which a look is judged, and passes on what its markers say:
//
//   <ScoreSignalEmitter time="0.4" scoreSignalType="ScoreAni" scoreType="Up"/>   all scores above the waist
//
// GlobalEvent carries it to the result's view.
#pragma once
#include "engine/motion/cut_scene.h"
#include "game/items/scoring/mission_score.h"

// Speed: of the cut-scene. Bonus: the mission's styles are named. Final: nothing is left to skip. Finish: all scores
// have been called up. End: the cut-scene would be over. TakePhoto is for modes with a camera.
ENUM(ScoreSignalType, int, None = 0, ScoreAni = 1, Speed = 2, Bonus = 3, Final = 4, Finish = 5, TakePhoto = 6,
     End = 7)

class ScoreSignalEmitter : public CutSceneMarker {
 public:
  ScoreCategoryType scoreType = ScoreCategoryType::None;
  ScoreSignalType scoreSignalType = ScoreSignalType::None;
  float speed = 1;
  COMPONENT(CutSceneMarker, scoreType, scoreSignalType, speed)

 protected:
  void OnReached(CutScene& scene) override;
};

class ScoreTimeline : public Component {
 public:
  static constexpr const char* SCORE_ANI_EVENT = "play_score_ani";  // with a ScoreCategoryType
  static constexpr const char* SCORE_ANI_BONUS = "play_score_bonus_tip";
  static constexpr const char* SCORE_ANI_FINAL = "show_final_score";
  static constexpr const char* SCORE_ANI_FINISH = "play_score_finish";
  static constexpr const char* SCORE_ANI_END = "play_score_end";
  static constexpr const char* SCORE_ANI_TAKEPHOTO = "play_score_takephoto";

  void HandleMarker(CutScene& scene, const ScoreSignalEmitter& marker);
  COMPONENT(Component)
};
