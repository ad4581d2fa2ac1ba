// ContestRanking: who has won a contest. Her place is drawn once, from the tables; her look has no part in it.
#pragma once
#include <string>
#include <vector>

#include "game/events/contest/contest_mission.h"

struct ContestRankItemData {  // a row of the list
  int rank = 0;
  std::string player;
  int score = 0;  // likes
  bool isSelf = false;
  std::vector<RewardConfig> rewards;
};

struct ContestRanking {
  static constexpr int places = 10;

  static int Draw(int contestsBefore);  // a place
  // All ten, from the first on. The others have new names each time.
  static std::vector<ContestRankItemData> Rows(ContestMission& contest);
};
