// EventTaskPage: the page of an event that gives her tasks. What can be collected stands on top.
#pragma once
#include "game/events/event_info_page.h"

class EventTaskView;

class EventTaskPage : public EventInfoPage {
 public:
  Ref<SceneObject> tasks;  // below it is the original of a row

  void SetEvent(Ref<IEvent> event) override;
  COMPONENT(EventInfoPage, tasks)

 protected:
  void OnCreated() override;

 private:
  void ShowTasks();
  void Claim(EventTaskView& row);
  std::vector<Ref<EventTaskView>> rows_;
};
