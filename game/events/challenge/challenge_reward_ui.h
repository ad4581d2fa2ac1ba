// ChallengeRewardUI: how a battle went, what she gets, and what comes next: home, or the next battle, at once or after a wait
// that she skips. The title page stays behind it.
#pragma once
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_panel.h"

class ChallengeStandingView;
class GameMissionRewardLayout;
class QzButton;
class Text;
class WaitView;

class ChallengeRewardUI : public UIPanel {
 public:
  Ref<Text> winTitle;
  Ref<ChallengeStandingView> standing;
  Ref<SceneObject> celebrationParticles, kiss, winClaimRoot;
  Ref<GameMissionRewardLayout> winRewardItems;
  Ref<WaitView> wait;
  Ref<QzButton> winClaimBtn, btnStart;

  static Task<bool> Show(RewardList rewards, bool isWin);  // true: she plays on at once
  Task<> PlayRewardDouble();  // after a video: the numbers grow, and all is collected by itself
  COMPONENT(UIPanel, winTitle, standing, celebrationParticles, kiss, winClaimRoot, winRewardItems, wait,
            winClaimBtn, btnStart)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  Task<> Open(bool isWin);
  Task<> Claim(bool goesOn);

  RewardList rewards_;
  TaskSource<bool> end_;
  bool isOpen_ = false;
};
