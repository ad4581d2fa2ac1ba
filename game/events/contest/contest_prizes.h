// What the first five places of a contest win, as its page and the introduction show it.
#pragma once
#include <vector>

#include "game/events/contest/contest_mission.h"

class LoadableImage;
class RectTransform;
class Text;

class ContestInfoRankItemView : public Component {  // a place
 public:
  Ref<Text> m_Rank;
  std::vector<Ref<SceneObject>> m_Rewards;
  std::vector<Ref<LoadableImage>> m_Icons;
  std::vector<Ref<Text>> m_TxtCounts;
  Ref<RectTransform> m_BgRact;  // its ribbon: longer beside fewer rewards

  void Show(int place, const std::vector<RewardConfig>& rewards);
  COMPONENT(Component, m_Rank, m_Rewards, m_Icons, m_TxtCounts, m_BgRact)
};

void ShowContestPrizes(SceneObject& places, const ContestMission& contest);  // parts/ContestRanks

Task<> TellAboutContest(Ref<ContestMission> contest);  // while she is dressed for it
