// ChallengeRankPopup: the next morning's ranking. Climbing, her row closes a zip. From her place she collects; the first
// three get their prize by themselves.
#pragma once
#include "game/events/challenge/challenge_ranking.h"
#include "game/events/rank_popup.h"
#include "game/items/rewards/reward_module.h"

class Image;
class LoadablePicture;
class QzButton;
class Text;

class ChallengeRankItemView : public RankRowView {
 public:
  Ref<Text> m_TextRank, m_TextName, m_TextScore, count;
  Ref<Image> m_RankBg2, gift;  // m_RankBg2: a rosette; her own row has none
  Ref<SceneObject> coin, m_RewardCoinRoot;

  void InitData(const ChallengeRankItemData& row);
  void UpdateRank(int place) override;  // with that place's presents
  COMPONENT(RankRowView, m_TextRank, m_TextName, m_TextScore, count, m_RankBg2, gift, coin, m_RewardCoinRoot)
};

class ChallengeRankPopup : public RankPopup {
 public:
  Ref<Text> m_TextTitle;
  Ref<LoadablePicture> yesterday, guest;
  Ref<ChallengeRankItemView> row, self;  // the original of the others, and hers
  Ref<QzButton> m_BtnClaim;

  // Ends when she has collected, or it has gone for another reason. False: there is no ranking to show.
  static Task<bool> Show();
  COMPONENT(RankPopup, m_TextTitle, yesterday, guest, row, self, m_BtnClaim)

 protected:
  void OnCreated() override;
  bool CollectsByItself(int place) const override;
  Task<> Claim() override;

 private:
  void Fill();
};
