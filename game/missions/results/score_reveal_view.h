// ScoreRevealView: the outfit is judged: first what she wears above, then skirt and shoes, last the bonus of the mission's
// styles. Each score appears beside its part, bursts and flies into the total; the stars light up as the bar passes them.
// "Skip" shows the result at once.
#pragma once
#include "engine/base/task.h"
#include "engine/ui/image.h"
#include "game/items/scoring/mission_score.h"
#include "game/missions/client_mission_config.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;
class Text;

class ScoreRevealView : public UIPanel {
 public:
  Ref<Text> total;
  Ref<SceneObject> bar, stars, plates;  // plates: a place for each ScoreCategoryType, by its name
  Ref<Image> fill;
  Ref<QzButton> skip;
  Color reachedColor;  // of a star's score

  // `before`: what was revealed already, when a piece has been improved since.
  static Task<> Show(const ClientMissionConfig& mission, const MissionScore& score,
                     const MissionScore& before = {});
  COMPONENT(UIPanel, total, bar, stars, plates, fill, skip, reachedColor)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  Task<> Play(ClientMissionConfig mission, MissionScore score, MissionScore before);
  Task<> Reveal(std::vector<ScoreCategoryData> parts);  // together
  Task<> Wait(float seconds);                           // not when she skips
  void ShowTotal(float value);
  void Light(SceneObject& star);

  ClientMissionConfig mission_;
  float shown_ = 0;
  int lit_ = 0;  // stars
  bool isSkipped_ = false;
};
