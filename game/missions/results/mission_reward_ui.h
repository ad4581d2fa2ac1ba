// MissionRewardUI: how it went: the stars land one after the other, then what the player gets, then the buttons: she
// collects, and may try once more.
#pragma once
#include <vector>

#include "engine/base/task.h"
#include "game/characters/role/role.h"
#include "game/missions/client_mission.h"
#include "game/ui/panels/ui_panel.h"

class GameMissionRewardLayout;
class QzButton;
class RvMultiplyUIClaimButton;
class Text;

class MissionRewardUI : public UIPanel {
 public:
  Ref<Text> desWinTxt, totalScoreTxt, requireScoreTxt, rewardsTitle;
  Ref<SceneObject> sheet, starRoot, celebrationParticles, buttons;
  Ref<GameMissionRewardLayout> winRewardItems;
  Ref<QzButton> winClaimBtn, button_WinTryAgain;
  Ref<QzButton> loseClaimBtn, button_LoseTryAgain;  // after a lost attempt; the second one stands out
  Ref<RvMultiplyUIClaimButton> rvClaimBtn;          // after a perfect one
  float secondRow = 196;                            // that the sheet rises for it

  // True: she wants to dress her again. `client` celebrates, if she is still there.
  static Task<bool> Show(const ClientMission& mission, const MissionResult& result, Ref<Role> client);
  COMPONENT(UIPanel, desWinTxt, totalScoreTxt, requireScoreTxt, rewardsTitle, sheet, starRoot,
            celebrationParticles, buttons, winRewardItems, winClaimBtn, button_WinTryAgain, loseClaimBtn,
            button_LoseTryAgain, rvClaimBtn, secondRow)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Fill(const ClientMission& mission, const MissionResult& result);
  void ShowButtons(const ClientMission& mission, const MissionResult& result);
  Task<> Open(MissionResult result, bool hasStars);
  Task<> Claim(bool isTryingAgain);
  Task<> ShowDoubled();

  TaskSource<bool> end_;
  bool isOpen_ = false, isClaimed_ = false;
};
