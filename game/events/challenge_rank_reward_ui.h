// ChallengeRankRewardUI: what one of the first three places wins: her own title page, a rosette, and the presents.
//
//   co_await ChallengeRankRewardUI::Show({.rewards = granted, .place = 2});
//
// The rewards are hers already; from here they fly to where they belong.
#pragma once
#include <string>
#include <vector>

#include "engine/ui/image.h"
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_panel.h"

class GameMissionRewardLayout;
class QzButton;
class Role;
class Text;

struct RankPrize {
  RewardList rewards;
  int place = 1;
  std::vector<std::string> look;  // that has won it; empty: what she wears at home
  std::string masthead;           // the name of the magazine; empty: Look of the Day
  std::string next;               // the label of a second button that collects, too; empty: there is none
};

class ChallengeRankRewardUI : public UIPanel {
 public:
  Ref<Text> winTitle, txtRank, masthead;
  Ref<Picture2D> person;
  Ref<Image> m_RankStar, m_RankStarSp;
  Ref<SceneObject> medal, winClaimRoot;
  Ref<GameMissionRewardLayout> winRewardItems;
  Ref<QzButton> winClaimBtn, claimNextBtn;
  std::vector<SpriteName> m_RankSps;  // the rosettes of the first three places
  std::vector<Color> m_RankColors;    // and their light

  // Ends when they have flown, or the panel has gone. True: she took the second button.
  static Task<bool> Show(RankPrize prize);
  COMPONENT(UIPanel, winTitle, txtRank, masthead, person, m_RankStar, m_RankStarSp, medal, winClaimRoot,
            winRewardItems, winClaimBtn, claimNextBtn, m_RankSps, m_RankColors)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Fill(const RankPrize& prize);
  Task<> Open();
  Task<Ref<Role>> Model();
  void PrintPage(const Role& model);
  Task<> Claim(bool goesOn);

  RewardList rewards_;
  std::vector<std::string> look_;
  TaskSource<bool> end_;
  bool isOpen_ = false;
};
