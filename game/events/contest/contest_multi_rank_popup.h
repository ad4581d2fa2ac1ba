// ContestMultiRankPopup: several contests have ended while she was away: a row for each, the best one first, and one button for all
// that they have brought.
#pragma once
#include <vector>

#include "game/events/contest/contest_module.h"
#include "game/events/contest/contest_ranking.h"
#include "game/ui/panels/ui_panel.h"

class Image;
class LoadableImage;
class QzButton;
class Text;

class ContestMultRankItemView : public Component {
 public:
  Ref<Text> m_TextRank, m_TextName, m_TextScore, m_TextKind;
  Ref<Image> m_RankBg;
  Ref<SceneObject> best;
  std::vector<Ref<SceneObject>> m_RewardViews;
  std::vector<Ref<LoadableImage>> m_Icons;
  std::vector<Ref<Text>> m_TxtCounts;

  void Show(const ContestMission& contest, const ContestRankItemData& own, const RewardList& rewards);
  COMPONENT(Component, m_TextRank, m_TextName, m_TextScore, m_TextKind, m_RankBg, best, m_RewardViews,
            m_Icons, m_TxtCounts)
};

class ContestMultiRankPopup : public UIPanel {
 public:
  Ref<SceneObject> card, rows;
  Ref<Text> votes;  // the sign above
  Ref<QzButton> m_ClaimButton;

  static Task<bool> Show(
      ContestModule::Contests contests);  // ends when all has arrived; false: nothing to show
  COMPONENT(UIPanel, card, rows, votes, m_ClaimButton)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Fill(const ContestModule::Contests& contests);
  Task<> Reveal();

  RewardList rewards_;  // of all of them
  TaskSource<> end_;
};
