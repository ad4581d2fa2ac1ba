// ChallengeRankPopup: the next morning's ranking. Her row climbs from the last place to hers, and closes a zip on its way. From
// there she collects; the first three places get their prize by themselves.
#pragma once
#include <vector>

#include "game/events/challenge/challenge_ranking.h"
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_panel.h"

class Image;
class LoadablePicture;
class QzButton;
class ScrollView;
class Text;

class ChallengeRankItemView : public Component {
 public:
  Ref<Text> m_TextRank, m_TextName, m_TextScore, count;
  Ref<Image> m_RankBg2, gift;  // m_RankBg2: a rosette; her own row has none
  Ref<SceneObject> coin, m_RewardCoinRoot;

  void InitData(const ChallengeRankItemData& row);
  void UpdateRank(int place);  // where it shows just now, with that place's presents
  int Place() const { return place_; }
  COMPONENT(Component, m_TextRank, m_TextName, m_TextScore, count, m_RankBg2, gift, coin, m_RewardCoinRoot)

 private:
  int place_ = 0;
};

class ChallengeRankPopup : public UIPanel {
 public:
  Ref<Text> m_TextTitle;
  Ref<LoadablePicture> yesterday, guest;
  Ref<RectTransform> m_ContentRoot;
  Ref<ChallengeRankItemView> row, self;  // the original of the others, and hers
  Ref<QzButton> m_BtnClaim;
  float rowHeight = 127;

  // Ends when she has collected, or it has gone for another reason. False: there is no ranking to show.
  static Task<bool> Show();
  COMPONENT(UIPanel, m_TextTitle, yesterday, guest, m_ContentRoot, row, self, m_BtnClaim, rowHeight)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Fill();
  Task<> Climb(int place);
  Task<> Claim();
  void PlaceRow(ChallengeRankItemView& view, int place, float seconds);
  void BringIntoSight(int place, float seconds);

  std::vector<Ref<ChallengeRankItemView>> others_;  // by their places
  TaskSource<> end_;
  bool isClaimed_ = false;
};
