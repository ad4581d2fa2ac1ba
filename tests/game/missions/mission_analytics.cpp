#include "game/missions/mission_analytics.h"

#include <gtest/gtest.h>

TEST(MissionAnalytics, NameTheStarsThatAreNew) {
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
