/*
 * Sends the game away and back on a clock moved by hand, and checks which session events come out
 * and what they carry. SessionEventsTest registers its own analytics module, so that the code
 * finds it without a whole game. The last test needs the whole game, because the event names the
 * sale that is running.
 */
#include "game/services/analytics/session_events.h"

#include "engine/base/clock.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/services/analytics/game_analytics_module.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/core/core_test.h"
#include "tests/game/whole_game.h"

class SessionEventsTest : public CoreTest {
 protected:
  SessionEventsTest() { madeModule<GameAnalyticsModule> = module.Get(); }
  // The module dies with the fixture, so its registration has to be cleared first.
  ~SessionEventsTest() override { madeModule<GameAnalyticsModule> = nullptr; }
  void Away(double seconds) {
    module->OnApplicationPause(true);
    module->OnApplicationFocus(false);  // comes with it, and counts once
    // Both clocks move together, as they would in a real absence.
    now = now.AddSeconds(seconds);
    FrameClock::Current().realTime += seconds;
    module->OnApplicationFocus(true);
    module->OnApplicationPause(false);
  }
  const Ref<GameAnalyticsModule> module = MakeRef<GameAnalyticsModule>();
  EventsTold told;
};

TEST_F(SessionEventsTest, AShortAbsenceIsNoNewSession) {
  Away(1000);
  EXPECT_EQ(told.Names(), "");  // nothing before the home has loaded
  AnalyticsSession::OnHomeLoaded();
  AnalyticsSession::OnHomeLoaded();
  Away(299);
  // Leaving ends a session each time, but a new one starts only from 300 seconds on: 299 brings
  // session_ended alone. The second OnHomeLoaded adds nothing.
  Away(300);
  EXPECT_EQ(told.Names(), "loading_time session_started session_ended session_ended session_started");
}

TEST_F(SessionEventsTest, TheLoadingTimeLeavesOutHerAbsence) {
  module->OnApplicationPause(false);  // without a pause before it
  FrameClock::Current().realTime += 7;
  // 7 seconds of loading and 15 away make 22 on the clock, of which 7 may be reported.
  Away(15);
  AnalyticsSession::OnHomeLoaded();
  EXPECT_EQ(told.all[0].Text("game_loading_time"), "7");
}

TEST_F(SessionEventsTest, KnowWhereSheIs) {
  EXPECT_EQ(AnalyticsKey::SceneLocation(), "loading scene");
  AnalyticsPlace::EndLoading();
  EXPECT_EQ(AnalyticsKey::SceneLocation(), "main scene");
  {
    const AnalyticsPlace shop(AnalyticsKey::Location_MainShop);
    { const AnalyticsPlace level(AnalyticsKey::Location_StylistXpPanel); }
    EXPECT_EQ(AnalyticsKey::SceneLocation(), "MainShop");  // what opened there has closed again
  }
  EXPECT_EQ(AnalyticsKey::SceneLocation(), "main scene");
}

class SessionOfTheGame : public WholeGame {
 protected:
  EventsTold told;
};

TEST_F(SessionOfTheGame, SessionsNameTheSaleThatRuns) {
  StylistXpControl& level = GameEntry::GetModule<StylistXpControl>();
  AnalyticsSession::SendSessionEnded();
  EXPECT_EQ(told.Last("session_ended").Text("active_event1"), "-");
  while (level.Level() < 6) level.AddXP(10);
  AnalyticsSession::SendSessionEnded();
  EXPECT_EQ(told.Last("session_ended").Text("active_event1"), "StoreSale");
}
