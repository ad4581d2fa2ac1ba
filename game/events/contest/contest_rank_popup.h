// ContestRankPopup: the votes are in. Her row climbs from the last place to hers, then a present opens. It collects by itself; the
// back key does it sooner.
//
//   co_await ContestRankPopup::Show(contest);   // ends when she has her prize, or it can't be shown
#pragma once
#include <vector>

#include "game/events/contest/contest_ranking.h"
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_panel.h"

class Image;
class LoadablePicture;
class RectTransform;
class Text;

class ContestRankItemView : public Component {
 public:
  Ref<Text> m_TextRank, m_TextName, m_TextScore;
  Ref<Image> m_RankBg, m_Gift;
  Ref<SceneObject> m_SelfRoot, m_OtherRoot;

  void InitData(const ContestRankItemData& row);
  void UpdateRank(int place);  // where it shows just now
  COMPONENT(Component, m_TextRank, m_TextName, m_TextScore, m_RankBg, m_Gift, m_SelfRoot, m_OtherRoot)
};

class ContestRankPopup : public UIPanel {
 public:
  Ref<Text> m_TextTitle;
  Ref<LoadablePicture> winner;
  Ref<RectTransform> m_ContentRoot;
  Ref<ContestRankItemView> row, m_SelfView;  // the original of the others, and hers
  float rowHeight = 127;

  static Task<bool> Show(Ref<ContestMission> contest,
                         bool isAuto = false);  // false: there was nothing to show
  COMPONENT(UIPanel, m_TextTitle, winner, m_ContentRoot, row, m_SelfView, rowHeight)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Fill(Ref<ContestMission> contest);
  Task<> Climb(int place);
  Task<> Claim();
  void PlaceRow(ContestRankItemView& view, int place, float seconds);
  void BringIntoSight(int place, float seconds);

  Ref<ContestMission> contest_;
  ContestRankItemData own_;
  std::vector<Ref<ContestRankItemView>> others_;  // by their places
  TaskSource<> end_;
  bool isClaimed_ = false;
};
