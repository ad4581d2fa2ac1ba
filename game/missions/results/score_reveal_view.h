// ScoreRevealView: the outfit is judged, part by part. Each score appears beside its part, bursts and flies into the
// total; the stars light up as the bar passes them. A tap skips all that.
#pragma once
#include "engine/base/task.h"
#include "game/items/scoring/mission_score.h"
#include "game/missions/client_mission_config.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;
class QzSlider;
class Text;

class ScoreRevealView : public UIPanel {
 public:
  Ref<Text> total;
  Ref<SceneObject> bar, fill, stars, plates;  // plates: a place for each ScoreCategoryType, by its name
  Ref<QzButton> skip;

  static Task<> Show(const ClientMissionConfig& mission, const MissionScore& score);
  COMPONENT(UIPanel, total, bar, fill, stars, plates, skip)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  Task<> Play(ClientMissionConfig mission, MissionScore score);
  Task<> Reveal(const ScoreCategoryData& part);
  void ShowTotal(float value);

  ClientMissionConfig mission_;
  float shown_ = 0;
  int lit_ = 0;  // stars
  bool isSkipped_ = false;
};
