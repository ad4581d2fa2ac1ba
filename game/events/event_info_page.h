// EventInfoPage: an event's own page in the missions' panel. It grows out of the event's card, and lies in front of the lists
// until she goes back. Its template is a copy of the part EventPage; what the event is about goes into "content".
#pragma once
#include "game/events/timed_event.h"
#include "game/missions/list/activity_card.h"

class EventTimeView;
class LoadablePicture;
class QzButton;
class Text;

class EventInfoPage : public ActivityCard {
 public:
  Ref<Text> title, story;
  Ref<LoadablePicture> place, person;
  Ref<EventTimeView> time;
  Ref<QzButton> close;

  virtual void SetEvent(Ref<IEvent> event);
  COMPONENT(ActivityCard, title, story, place, person, time, close)

 protected:
  void OnCreated() override;
  void OnUpdate() override;
  IEvent* CurrentEvent() const { return event_.Get(); }
  void Close();

 private:
  Ref<IEvent> event_;
};
