// EventItemViewBase: a card on the events' page, a small stage whose curtain tells how the event stands. Most kinds share the
// card EventItemView (event_item_view.h); a kind with a card of its own derives from this one. What a tap opens, each kind
// registers:
//
//   static const bool hasCard = Registry<EventCard>::Add({.type = GameEventType::Maze, .open = [](IEvent&) { OpenMaze(); }});
//   static const bool hasCard = Registry<EventCard>::Add({.type = GameEventType::Zurizada, .card = "parts/ZurizadaItemView",
//                                                     .page = "parts/ZurizadaEventInfoCard"});
//
// A kind that registers nothing has no card.
#pragma once
#include <string>
#include <string_view>

#include "engine/scene/component.h"
#include "game/core/start/registry.h"
#include "game/events/timed_event.h"
#include "game/missions/list/activity_page.h"
#include "game/ui/scrolling/loop_list_control.h"

class EventsMainView;

struct EventItemData : ILoopListItemData {  // a row of the page
  std::string row;
  Ref<IEvent> eventData;  // null for rows that show no event
  std::string templateName() const override { return row; }
};

class EventItemViewBase : public Component {
 public:
  Ref<EventsMainView> EventMain;  // a tap calls its Open
  Ref<IEvent> eventData;

  virtual void ShowUI(IEvent& event) { eventData = &event; }  // cards are used again: all of it is drawn anew
  virtual void ShowLocked() {}                                // her level doesn't open it yet
  COMPONENT(Component)
};

struct EventCard {
  GameEventType type;
  std::string_view card;  // template of its own card; empty: the common one
  std::string_view page;  // template of its page (event_info_page.h), which grows out of the card. Or else
  void (*open)(IEvent& event) = nullptr;  // what a tap does
  bool (*isLocked)() = nullptr;           // for now its card stands there locked, below all others
};
