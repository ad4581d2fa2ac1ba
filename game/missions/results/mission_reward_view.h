// MissionRewardView: how it went: stars, what the player gets, and whether she tries once more.
#pragma once
#include "engine/base/task.h"
#include "game/characters/role/role.h"
#include "game/missions/client_mission.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;
class RvMultiplyUIClaimButton;
class Text;

class MissionRewardView : public UIPanel {
 public:
  Ref<Text> title, score, aim, rewardsTitle;
  Ref<SceneObject> stars, rewards, confetti, buttons;
  Ref<QzButton> againButton, leaveButton;     // after a lost attempt; the first one stands out
  Ref<QzButton> claimButton, doneButton;      // after a won one
  Ref<RvMultiplyUIClaimButton> doubleButton;  // takes the plain one's place after a perfect attempt

  // True: she wants to dress her again. `client` celebrates, if she is still there.
  static Task<bool> Show(const ClientMission& mission, const MissionResult& result, Ref<Role> client);
  COMPONENT(UIPanel, title, score, aim, rewardsTitle, stars, rewards, confetti, buttons, againButton,
            leaveButton, claimButton, doneButton, doubleButton)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void Fill(const ClientMission& mission, const MissionResult& result);
  Task<> Answer(bool isAgain);
  Task<> ShowDoubled();
  TaskSource<bool> end_;
  bool isAnswered_ = false;
};
