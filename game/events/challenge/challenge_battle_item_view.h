// ChallengeBattleItemView: a battle of the day, as the title page that she has won, lost, or still can win.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"

class LoadableImage;
class Text;
struct ChallengeBattleStateData;

class ChallengeBattleItemView : public Component {
 public:
  Ref<SceneObject> place, light;  // the one in work stands in front, in a light of its own
  Ref<SceneObject> m_BgLock, m_BgIng, m_BgEnd, m_ScoreNormal, m_ScoreEnd, m_EndOk, m_EndFail, m_Lock, m_Arrow,
      m_RewardView, m_TxtBattle;
  Ref<SceneObject> m_LineNormal, m_LineGem,
      m_LineRv;  // the way to the next one: over a wait that costs something
  Ref<Text> m_TxtRank1, m_TxtRank2, m_TxtScore, rewardCount;
  Ref<LoadableImage> rewardIcon;
  Color inkColor, lockColor, nowColor;  // of its number
  float inFront = 1.27f;

  void Show(const ChallengeBattleStateData& battle, bool isLast);
  COMPONENT(Component, place, light, m_BgLock, m_BgIng, m_BgEnd, m_ScoreNormal, m_ScoreEnd, m_EndOk,
            m_EndFail, m_Lock, m_Arrow, m_RewardView, m_TxtBattle, m_LineNormal, m_LineGem, m_LineRv,
            m_TxtRank1, m_TxtRank2, m_TxtScore, rewardCount, rewardIcon, inkColor, lockColor, nowColor,
            inFront)

 protected:
  void OnUpdate() override;

 private:
  void ShowReward(const ChallengeBattleStateData& battle);
  bool isNext_ = false, leadsToNext_ = false;
};
