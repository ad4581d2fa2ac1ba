/*
 * Checks what analytics hears of missions: the names of newly won stars, and the place from which
 * a mission began. The tests of the place open the missions panel, start the first mission and
 * read the last event that EventsTold has caught.
 */
#include "game/missions/mission_analytics.h"

#include "game/common/activities.h"
#include "game/common/analytics/mission_start.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_play.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/whole_game.h"

TEST(MissionAnalytics, NameTheStarsThatAreNew) {
  // Stars before and after an attempt. From 1 to 2 only the second is named; without a gain, as
  // from 3 to 0, it is a repeat.
  const struct {
    int before, now;
    std::string text;
  } cases[] = {{0, 0, ""},
               {0, 2, "MissionRewardCompleted / MissionReward2Stars"},
               {1, 2, "MissionReward2Stars"},
               {0, 3, "MissionRewardCompleted / MissionReward2Stars / MissionReward3Stars"},
               {2, 2, "MissionRepeatingReward"},
               {3, 0, "MissionRepeatingReward"}};
  for (const auto& [before, now, text] : cases)
    EXPECT_EQ(AnalyticsMission::GetMissionReward(before, now), text);
}

TEST_F(WholeGame, AMissionIsToldWithThePanelFromWhichItBegan) {
  const EventsTold told;
  Activities::Open(ActivityType::Mission);
  Frames(120);
  PlayMission(*GameEntry::GetModule<MissionManager>().Missions().front()).Forget();
  EXPECT_EQ(told.Last("mission_started").Text("location"), "ActivityMainView_mission");
}

TEST_F(WholeGame, AWayThatLedToNoMissionIsForgottenAtHome) {
  const EventsTold told;
  Activities::Open(ActivityType::Mission);
  Frames(120);
  // Going home has to clear this mark, or the mission started there would still name the card.
  MissionStart::From("engagement_missioncard");
  Home::Open(GameStateType::Home);
  Frames(120);
  PlayMission(*GameEntry::GetModule<MissionManager>().Missions().front()).Forget();
  EXPECT_EQ(told.Last("mission_started").Text("location"), "main scene");
}
