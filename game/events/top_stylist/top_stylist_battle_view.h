// TopStylistBattleView: over the stage while a round is judged: a card for each stylist, and points that fly into them.
#pragma once
#include <vector>

#include "game/events/top_stylist/top_stylist_competitor.h"
#include "game/ui/panels/ui_panel.h"

class TopStylistBattleCompetitor;
class TopStylistBattleFlyScore;

class TopStylistBattleView : public UIPanel {
 public:
  Ref<SceneObject> competitorParent, scorePosSet, infoCanvas, light;
  Ref<TopStylistBattleCompetitor> competitor;  // the original of a card
  Ref<TopStylistBattleFlyScore> flyScore;      // and of points
  float competitorSpacing = 210;

  static Task<Ref<TopStylistBattleView>> Open();
  void ShowCompetitors(const TopStylists& all);           // from the right to the left, as they stand
  void ShowDressing(bool isDressing);                     // the rivals aren't ready yet
  void SetCurrent(const Ref<TopStylistCompetitor>& one);  // null: nobody
  Task<> CountScore(Ref<TopStylistCompetitor> one);       // ends when all of it has landed
  Task<> Reorder(float seconds);                          // by what has been counted
  void RefreshFace(const Ref<TopStylistCompetitor>& one);
  void RefreshRankings();
  COMPONENT(UIPanel, competitorParent, scorePosSet, infoCanvas, light, competitor, flyScore,
            competitorSpacing)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override { return true; }  // it ends by itself

 private:
  float PlaceOf(std::size_t index) const;
  TopStylistBattleCompetitor* CardOf(const Ref<TopStylistCompetitor>& one) const;
  std::vector<Ref<TopStylistBattleCompetitor>> cards_;  // the first one on the right
};
