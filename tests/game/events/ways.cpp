// What leads to an event: a dot stays until she has looked, also when the game ends before.
#include "game/events/activity_manager.h"
#include "game/events/event_card.h"
#include "game/events/game_event_manager.h"
#include "game/missions/list/activity_main_view.h"
#include "game/missions/list/mission_list.h"
#include "tests/game/whole_game.h"

namespace {

// Puts a made-up event, Regatta, among the events of the game to test the dots and the way to its
// panel. This switch says whether it should be there; the change comes only when
// CheckGenerateEvent is called, so the tests set one and then call the other.
bool isOn = false;

struct Regatta : IEvent {
  std::string eventId() const override { return "Regatta"; }
  GameEventType eventType() const override { return GameEventType::RvBinge; }
  DateTime startTime() const override { return DateTime(2026, 2, 28); }
  int durationDay() const override { return 5; }
};

struct RegattaControl : IEventControl {
  std::unique_ptr<Regatta> event;
  IEvent* BaseEvent() const override { return event.get(); }
  // True only if something changed: when the switch and the event already agree, nothing is made
  // or dropped.
  bool CheckGenerateEvent() override {
    if (isOn == bool(event)) return false;
    event = isOn ? std::make_unique<Regatta>() : nullptr;
    return true;
  }
};
RegattaControl control;

// The variable is there for its initializer, which registers the event and its card before any
// test runs.
const bool isRegistered =
    Registry<TimedEvent>::Add({GameEventType::RvBinge, []() -> IEventControl& { return control; }}) &&
    Registry<EventCard>::Add({.type = GameEventType::RvBinge, .open = [](IEvent&) {}});

TEST_F(WholeGame, WhoeverLeadsToAnEventThatIsOverLeadsToTheMissions) {
  isOn = false;
  // The event isn't there, yet she is not left without a panel: the one with the missions opens.
  GameEntry::GetModule<GameEventManager>().OpenEventExpend("Regatta");
  Frames(60);
  const ActivityMainView* panel = Panels().GetUIByType<ActivityMainView>();
  ASSERT_TRUE(panel);
  EXPECT_TRUE(panel->Owner()->GetInChildren<MissionList>());
}

TEST_F(WholeGame, DotsOfEventsOutliveAnEndOfTheGame) {
  isOn = true;
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  GameEntry::GetModule<ActivityManager>().AddRedTip(*control.event);
  Frames(120);
  EXPECT_TRUE(GameEntry::GetModule<ActivityManager>().IsRedTip("Regatta"));

  EndAllFrames();
  // The control lives as long as the program, so a restart wouldn't clear its event. It is dropped
  // by hand, and as the switch is still on it can be made anew.
  control.event = nullptr;
  RuntimeResetter::InitOnLoad();
  Scenes::Load("Init");
  for (int i = 0; i < 2000 && !Home::Player(); ++i) Frames(1);
  Frames(120);
  EXPECT_TRUE(GameEntry::GetModule<ActivityManager>().IsRedTip("Regatta"));

  isOn = false;
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  Frames(120);
  EXPECT_FALSE(GameEntry::GetModule<ActivityManager>().IsRedTip(""));
}

}  // namespace
