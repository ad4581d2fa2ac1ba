// OfferTrailPopup: a trail of presents as a road: where she stands, what comes next, and the best at its end.
#pragma once
#include "game/events/event_panel.h"
#include "game/events/offer_trail.h"

class EventTimeView;
class GameTimeText;
class OfferStepView;
class ScrollView;
class Text;

class OfferTrailPopup : public EventPanel {
 public:
  Ref<ScrollView> m_ScrollRect;
  Ref<SceneObject> row;     // the original of all rows
  Ref<OfferStepView> step;  // and of all steps
  Ref<Text> chainIndex;     // "2 / 7"
  Ref<GameTimeText> downTime;
  Ref<SceneObject> rest;  // lies in the empty place of an odd trail

  // Ends when it is closed. True: she has taken something.
  static Task<bool> Show(std::string panel, OfferTrail trail, std::string source);
  void ClosePanel() override;
  COMPONENT(EventPanel, m_ScrollRect, row, step, chainIndex, downTime, rest)

 protected:
  void OnCreated() override;

 private:
  void Fill(OfferTrail trail);
  Task<> AddSteps(int first);
  void AddRow(int index, float delay);
  void ShowCount();
  Task<> Take(Ref<OfferStepView> view);
  Task<> Present(Ref<OfferStepView> view, RewardList goods);

  OfferTrail trail_;
  ShopVisit visit_;
  std::vector<Ref<OfferStepView>> steps_;
  bool isTaking_ = false, hasTaken_ = false, isOver_ = false;
};
