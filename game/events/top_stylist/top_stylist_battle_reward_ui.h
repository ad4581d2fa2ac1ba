// TopStylistBattleRewardUI: her place and its presents, which are hers already. A video doubles them unless she came last: then
// there are flowers, and she takes it with a smile.
#pragma once
#include <vector>

#include "engine/ui/image.h"
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_panel.h"

class GameMissionRewardLayout;
class QzButton;
class RvMultiplyUIClaimButton;
class Text;

class TopStylistBattleRewardUI : public UIPanel {
 public:
  Ref<Text> titleText, rankingText;
  Ref<SceneObject> ranking, lightEffectGo, particleEffectGo, flowers, buttons;
  Ref<Image> rankingStar;
  Ref<GameMissionRewardLayout> rewardContent;
  Ref<QzButton> claimButton;
  Ref<RvMultiplyUIClaimButton> rvClaimBtn;
  std::vector<SpriteName> rankingStarSprites;  // of the places, from the first on

  struct Result {
    RewardList rewards;
    int place = 0, competitors = 4;  // place: from 0
    bool wasPaying = false;          // when a round's time was up
  };
  static Task<> Show(Result result);  // ends when all have flown, or the panel has gone
  COMPONENT(UIPanel, titleText, rankingText, ranking, lightEffectGo, particleEffectGo, flowers, buttons,
            rankingStar, rewardContent, claimButton, rvClaimBtn, rankingStarSprites)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Fill(const Result& result);
  Task<> Open();
  Task<> ShowDoubled();
  Task<> Claim();

  RewardList rewards_;
  TaskSource<> end_;
  bool isOpen_ = false, isClaimed_ = false;
};
