// SpecialCurrencyPreviewPopop: an event announces itself, or tells how far she is. "Go" leads into it, once the popup has gone.
// Its template is a copy of ui/SpecialCurrencyPreviewPopop; one that shows more of its event derives its class.
#pragma once
#include "engine/base/date_time.h"
#include "game/common/home_popups.h"
#include "game/events/event_panel.h"
#include "game/events/timed_event.h"

class EventTimeView;

class SpecialCurrencyPreviewPopop : public EventPanel {
 public:
  Ref<QzButton> goBtn;
  Ref<EventTimeView> time;

  // It closes with the end of the event. `goResult` is what analytics hear of "Go": "play", "see more".
  static Task<PopupShowResult> Show(std::string panel, Ref<IEvent> event, std::string goResult,
                                    std::function<void()> open);
  COMPONENT(EventPanel, goBtn, time)

 protected:
  virtual void ShowEvent(IEvent&) {}
  void OnUpdate() override;

 private:
  Ref<IEvent> event_;
};
