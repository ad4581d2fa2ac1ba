// ZurizadaCard: the line of the day on the events' page.
#pragma once
#include "game/events/event_card.h"

class CommonStateView;
class EventTimeView;
class QzButton;
class Text;
class ZurizadaLine;

class ZurizadaCard : public EventItemViewBase {
 public:
  Ref<QzButton> _expandButton;
  Ref<Text> title;
  Ref<ZurizadaLine> line;
  Ref<EventTimeView> time;
  Ref<CommonStateView> state;
  Ref<SceneObject> _acceptButton;  // the sign that there is more

  void ShowUI(IEvent& event) override;
  COMPONENT(EventItemViewBase, _expandButton, title, line, time, state, _acceptButton)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  bool isLeaving_ = false;
};
