// A timed event as the player meets it, from its announcement to its end: the sample event.
#include "engine/ui/text.h"
#include "game/common/activities.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/events/ac_notification_item_view.h"
#include "game/events/event_item_view.h"
#include "game/events/event_task_page.h"
#include "game/events/events_main_view.h"
#include "game/events/game_event_manager.h"
#include "game/events/sample/sample_event.h"
#include "game/missions/list/activity_main_view.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// Plays the sample event on the real screens by moving clock and frames forward and then looking
// at what is visible. The constructor announces the event, so each test counts its seconds from
// there: the card is closed at first, tied at 16, falling at 31 and gone at 47. Deeds go out
// through GlobalEvent and are answered by a banner, which leads to the task page.
struct SampleEventTest : WholeGame {
  SampleEventTest() { GameEntry::GetModule<SampleEventModule>().Announce(); }

  static void Wait(int seconds) {  // the calendar and the game go on together
    for (int i = 0; i < seconds * 10; ++i) {
      // Ten steps make a second, so Wait(2) is 20 steps and 120 frames. One jump of the clock
      // would skip the moments between.
      now = now.AddSeconds(0.1);
      Frames(6);
    }
  }
  static void OpenEvents() {
    Activities::Open(ActivityType::Events);
    Wait(1);
  }
  template <class T>
  static T* Shown() {
    // A component on an inactive object is passed over, so null means that none is shown, even if
    // one is still in the scene.
    for (T* component : Scenes::FindComponents<T>())
      if (component->Owner()->IsActive()) return component;
    return nullptr;
  }
};

TEST_F(SampleEventTest, ItsCurtainTellsHowItStands) {
  OpenEvents();
  // The same card is held up to second 31, so it has to change in place.
  EventItemView& card = *Shown<EventItemView>();
  EXPECT_TRUE(card.closed->IsActive());
  EXPECT_FALSE(Activities::HasDot(ActivityType::Events));
  EXPECT_EQ(card.des1->Owner()->IsActive(), false);  // one piece, no "+0"

  Wait(15);
  EXPECT_TRUE(card.tied->IsActive());
  EXPECT_TRUE(card.redTipObj->IsActive());
  EXPECT_TRUE(Activities::HasDot(ActivityType::Events));
  EXPECT_FALSE(Activities::HasPresents());  // so the menu's way to it has none

  Wait(15);
  EXPECT_TRUE(card.falling->IsActive());
  Wait(16);
  EXPECT_FALSE(Shown<EventItemView>());
  EXPECT_FALSE(Activities::HasDot(ActivityType::Events));
}

TEST_F(SampleEventTest, ABannerLeadsToItsTaskAndTheDotGoes) {
  const auto deed = [] { GlobalEvent::DispatchEvent(EEventMisType::CompleteAnyClientMission); };
  deed();  // too early
  // The early deed must not be made up for once the event runs; the same deed now brings the
  // banner.
  Wait(16);
  EXPECT_FALSE(Shown<AcNotificationItemView>());
  deed();
  Wait(2);
  AcNotificationItemView* banner = Shown<AcNotificationItemView>();
  ASSERT_TRUE(banner);
  banner->goBtn->onClick();
  Wait(1);
  EXPECT_FALSE(Shown<AcNotificationItemView>());
  ASSERT_TRUE(Shown<EventTaskPage>());
  EXPECT_FALSE(Activities::HasDot(ActivityType::Events));
}

TEST_F(SampleEventTest, FromItsPageSheComesBackToWhereSheWas) {
  Wait(16);
  // A failed ASSERT leaves just this lambda, and the checks after the call still run.
  const auto openAndClose = [](auto open) {
    open();
    Wait(1);
    EventTaskPage* page = Shown<EventTaskPage>();
    ASSERT_TRUE(page);
    page->close->onClick();
    Wait(1);
  };
  // Opened by its id from one of these places, the page must leave no list behind when it closes.
  for (const GameStateType place : {GameStateType::Home, GameStateType::Wardrobe}) {
    Home::Open(place);
    Wait(1);
    openAndClose([] {
      GameEntry::GetModule<GameEventManager>().OpenEventExpend(
          GameEntry::GetModule<SampleEventModule>().BaseEvent()->eventId());
    });
    EXPECT_EQ(GameStateMgr::Instance().CurState, place);
    EXPECT_FALSE(Panels().GetUIByType<ActivityMainView>());
  }

  OpenEvents();
  openAndClose([] { Shown<EventItemView>()->btn->onClick(); });
  EXPECT_TRUE(Shown<EventItemView>());  // in the list
}

// Its card opens a moment after the list has come. By then there may be another one in its place, or none.
TEST_F(SampleEventTest, WhoOpensItAsItEndsStaysInTheList) {
  StylistXpControl& level = GameEntry::GetModule<StylistXpControl>();
  while (level.Level() < 20) level.AddXP(1000);  // no card waits for her level
  const IEvent& event = *GameEntry::GetModule<SampleEventModule>().BaseEvent();
  // The event is still on when its page is asked for, and the first step of Wait brings the clock
  // right to the end.
  now = event.saleOfEndTime().AddSeconds(-0.1);
  GameEntry::GetModule<GameEventManager>().OpenEventExpend(event.eventId());
  Wait(2);
  EXPECT_TRUE(Panels().GetUIByType<ActivityMainView>());
  EXPECT_FALSE(Shown<EventTaskPage>());
}

TEST_F(SampleEventTest, BannersWaitUntilSheRestsAtHome) {
  Wait(16);
  OpenEvents();
  // The banner for this deed is held back while the list is open, not lost: it comes once the
  // panel has closed.
  GlobalEvent::DispatchEvent(EEventMisType::CompleteAnyClientMission);
  Wait(2);
  EXPECT_FALSE(Shown<AcNotificationItemView>());
  Panels().GetUIByType<ActivityMainView>()->ClosePanel();
  Wait(3);
  EXPECT_TRUE(Shown<AcNotificationItemView>());
  Wait(5);
  EXPECT_FALSE(Shown<AcNotificationItemView>());  // it leaves by itself
}

}  // namespace
