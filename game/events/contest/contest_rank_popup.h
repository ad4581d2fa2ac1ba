// ContestRankPopup: the votes are in. Her row climbs to its place, then a present opens by itself.
//
//   co_await ContestRankPopup::Show(contest);   // ends when she has her prize, or it can't be shown
#pragma once
#include "game/events/contest/contest_ranking.h"
#include "game/events/rank_popup.h"
#include "game/items/rewards/reward_module.h"

class Image;
class LoadablePicture;
class Text;

class ContestRankItemView : public RankRowView {
 public:
  Ref<Text> m_TextRank, m_TextName, m_TextScore;
  Ref<Image> m_RankBg, m_Gift;
  Ref<SceneObject> m_SelfRoot, m_OtherRoot;

  void InitData(const ContestRankItemData& row);
  void UpdateRank(int place) override;
  COMPONENT(RankRowView, m_TextRank, m_TextName, m_TextScore, m_RankBg, m_Gift, m_SelfRoot, m_OtherRoot)
};

class ContestRankPopup : public RankPopup {
 public:
  Ref<Text> m_TextTitle;
  Ref<LoadablePicture> winner;
  Ref<ContestRankItemView> row, m_SelfView;  // the original of the others, and hers

  static Task<bool> Show(Ref<ContestMission> contest,
                         bool isAuto = false);  // false: there was nothing to show
  COMPONENT(RankPopup, m_TextTitle, winner, row, m_SelfView)

 protected:
  void OnCreated() override;
  bool CollectsByItself(int) const override { return true; }
  Task<> Claim() override;

 private:
  void Fill(Ref<ContestMission> contest);

  Ref<ContestMission> contest_;
  ContestRankItemData own_;
};
