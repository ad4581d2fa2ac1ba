// TopStylistBattleCompetitor: a stylist's card in the score show. Chosen, it rises and gets a golden ring; out, it pales. While
// she is still dressing, only her shoes look out below a curtain.
#pragma once
#include <vector>

#include "engine/ui/image.h"
#include "game/events/top_stylist/top_stylist_competitor.h"

class LoadableImage;
class Text;

class TopStylistBattleCompetitor : public Component {
 public:
  Ref<SceneObject> chosen, card, dressing, curtain;
  Ref<Image> face, scoreBg, rankingFrame;
  Ref<Picture2D> iconImage;
  Ref<LoadableImage> shoes;
  Ref<Text> nameText, scoreText, waitingText, rankingText;
  SpriteName mineFace, mineScore;    // of the player's card
  std::vector<SpriteName> rosettes;  // of the places, from the first on
  SpriteName outFace, outScore;
  float rises = 34;

  void Init(Ref<TopStylistCompetitor> info);
  const Ref<TopStylistCompetitor>& Who() const { return info_; }
  SceneObject* ScoreTarget() const { return scoreBg->Owner(); }
  void ShowDressing(bool isDressing);
  void Select(bool isSelected);
  void AddScore(int points);
  void RefreshFace() { iconImage->texture = info_->face; }
  void RefreshRanking();
  COMPONENT(Component, chosen, card, dressing, curtain, face, scoreBg, rankingFrame, iconImage, shoes,
            nameText, scoreText, waitingText, rankingText, mineFace, mineScore, rosettes, outFace, outScore,
            rises)

 private:
  void ShowScore(int points);
  Ref<TopStylistCompetitor> info_;
  int shown_ = 0, goal_ = 0, tween_ = 0;
  int lastPlace_ = -1;
};
