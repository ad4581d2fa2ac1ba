// ChallengePKScoreView: the duel. Both looks are counted piece by piece: points appear beside each piece, fly into the total
// below, and a lipstick rises with it.
#pragma once
#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/ui/image.h"
#include "game/items/scoring/mission_score.h"

class ChallengePKFlyScore;
class RectTransform;
class Text;

class ChallengePKScoreView : public Component {
 public:
  Ref<SceneObject> m_PlayerScoreAni, m_OppScoreAni;  // all of a side
  Ref<Picture2D> m_PlayerIcon, m_OpponentIcon;
  Ref<Text> m_TextPlayerName, m_TextOpponentName, m_TextTotalScorePlayer, m_TextTotalScoreOpp;
  Ref<RectTransform> m_ImgProgressPlayer, m_ImgProgressOpp;
  std::vector<Ref<ChallengePKFlyScore>> m_PlayerFlys, m_OpponentFlys;
  std::vector<Ref<SceneObject>> playerPlaces,
      opponentPlaces;  // beside her pieces, by ScoreCategoryType from 1 on

  struct Woman {
    std::string name;
    std::shared_ptr<const Texture> face;
    MissionScore score;
  };
  void Begin(Woman player, Woman rival);
  Task<> Count(std::vector<ScoreCategoryType> group);  // ends when all of it has landed
  void ShowTotals();                                   // at once
  Task<> Celebrate(bool isPlayer);                     // who has won
  COMPONENT(Component, m_PlayerScoreAni, m_OppScoreAni, m_PlayerIcon, m_OpponentIcon, m_TextPlayerName,
            m_TextOpponentName, m_TextTotalScorePlayer, m_TextTotalScoreOpp, m_ImgProgressPlayer,
            m_ImgProgressOpp, m_PlayerFlys, m_OpponentFlys, playerPlaces, opponentPlaces)

 private:
  struct Side {
    MissionScore score;
    int counted = 0, goal = 0;  // as it shows, and as it will
    float barHeight = 0;        // in the end, above the least
    Ref<Text> total;
    Ref<RectTransform> bar;
    int tween = 0;
  };
  void Add(Side& side, int points);
  void ShowCount(Side& side, float points) const;

  std::array<Side, 2> sides_;  // hers first
  bool isSkipped_ = false;
};
