// SpecialCurrencyPreviewPopop: an event announces itself, or tells how far she is. "Go" leads into it, once the popup has gone.
//
//   SpecialCurrencyPreviewPopop::Show("ui/Rain_PreviewPopup", event, "see more", &OpenBoard, "rain_info")
//
// One that shows more of its event has a template of its own (docs/events.md), and derives its class.
#pragma once
#include "game/common/home_popups.h"
#include "game/events/event_panel.h"
#include "game/events/timed_event.h"

class GTLActiveRewardListView2;

class SpecialCurrencyPreviewPopop : public EventPanel {
 public:
  Ref<QzButton> goBtn;
  Ref<GTLActiveRewardListView2> rewardListView;  // all that can be won

  // It closes with the end of the event. What analytics hear: `goResult` of "Go" ("play", "see more"), and its own name, where
  // the template doesn't tell it.
  static Task<PopupShowResult> Show(std::string panel, Ref<IEvent> event, std::string goResult,
                                    std::function<void()> open, std::string_view reportName = {});
  COMPONENT(EventPanel, goBtn, rewardListView)

 protected:
  virtual void ShowEvent(IEvent& event);
  void OnUpdate() override;

 private:
  Ref<IEvent> event_;
};
