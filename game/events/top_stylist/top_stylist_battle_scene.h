// TopStylistBattleScene: the stage of a round. All who are still in the battle stand side by side, each before her own arch, and
// the view glides from one to the next.
//
//   const Ref<TopStylistBattleScene> scene = TopStylistBattleScene::Open(everybody);
//   co_await scene->LookAt(one, 0.5f);
//   scene->Close();
#pragma once
#include <vector>

#include "game/core/basics/random_tool.h"
#include "game/events/top_stylist/top_stylist_competitor.h"

class GroundShadow;

class TopStylistBattleScene : public Component {
 public:
  std::vector<Ref<GroundShadow>> shadows;    // one for each who can stand here
  float spacing = 1.5f;                      // metres from one arch to the next
  float pairSpacing = 0.7f;                  // between the last two
  float pairWidth = 1.8f, pairTall = 2.75f;  // that they need in sight, with their arms up
  float pairFoot = -0.3f;                    // below their shoes
  float cards = 400;                         // height of theirs, with the crown, in units of the interface
  float stepHeight = 0.083f, beforeStep = 0.6f;

  Event<Ref<TopStylistCompetitor>> onFocus;  // the view has come to her

  static Ref<TopStylistBattleScene> Open(
      TopStylists all);  // from the right to the left; the first one is in sight
  const TopStylists& All() const { return all_; }
  void Enter(const Ref<TopStylistCompetitor>& one);  // steps into her place
  void Pose(const TopStylistCompetitor& one);        // each pose once, before one comes again
  Task<> LookAt(Ref<TopStylistCompetitor> one, float seconds);
  Task<> BringTogether(Ref<TopStylistCompetitor> left, Ref<TopStylistCompetitor> right, float seconds);
  void Close();  // everybody leaves, and the player is where she is dressed
  COMPONENT(Component, shadows, spacing, pairSpacing, pairWidth, pairTall, pairFoot, cards, stepHeight,
            beforeStep)

 private:
  float PlaceOf(
      const TopStylistCompetitor& one) const;  // sideways: the last one stands in the middle of the stage
  void Focus();

  TopStylists all_;
  Ref<TopStylistCompetitor> focus_;
  NonRepeatRandom poses_{11};
};
