// EventTimeView: the countdown on the part EventTime: until an event begins, until it ends, and in berry its last chance.
#pragma once
#include "engine/ui/image.h"
#include "game/events/timed_event.h"

class Text;

class EventTimeView : public Component {
 public:
  Ref<Text> downTime;
  Ref<Image> clock;
  SpriteName plate, lastPlate;
  Color textColor, clockColor, lastColor;  // the last one is that of both at the last chance
  void Follow(Ref<IEvent> event);          // null: it hides
  COMPONENT(Component, downTime, clock, plate, lastPlate, textColor, clockColor, lastColor)

 protected:
  void OnUpdate() override;

 private:
  void ShowLook(EventState state);

  Ref<IEvent> event_;
  EventState state_ = EventState::None;
  std::int64_t shown_ = -1;  // seconds
};
