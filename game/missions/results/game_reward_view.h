// GameRewardView: a look is judged while its client shows it. A cut-scene calls up the scores, which
// RewardScoreView counts. Then she holds her last pose until the view is closed.
#pragma once
#include "engine/base/task.h"
#include "game/items/scoring/mission_score.h"
#include "game/missions/client_mission_config.h"
#include "game/ui/panels/ui_panel.h"

class CutScene;
class QzButton;
class RewardScoreView;
struct NextStar;

class GameRewardView : public UIPanel {
 public:
  Ref<RewardScoreView> rewardScore;
  Ref<QzButton> skipBtn;
  Ref<SceneObject> _topRoot;
  std::string scene = "dress_up_a";

  static Task<Ref<GameRewardView>> Create(std::string panel);
  // Until all has been counted. `improved`: a piece that has got stars since the last time.
  Task<> Play(ClientMissionConfig mission, MissionScore score, const NextStar* improved = nullptr);
  void Rest();  // while she is asked for another star
  bool seesFirstPhoto = false;  // the player's first photo can't be hurried on
  COMPONENT(UIPanel, rewardScore, skipBtn, _topRoot, scene, seesFirstPhoto)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Skip();
  void OnFinished() { isFinished_ = true; }
  void OnEnd();

  Ref<CutScene> scene_;
  bool isFinished_ = false, isSkipped_ = false;
  bool isFirstPhoto_ = false;  // which is not hurried on
};
