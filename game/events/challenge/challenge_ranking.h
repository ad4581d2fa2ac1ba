// ChallengeRanking: ten places, of which nine belong to nobody in particular. What a place takes follows from how she has
// dressed lately; her best winning look of the day decides hers, and it never falls.
#pragma once
#include <string>
#include <vector>

#include "game/events/challenge/challenge_save_data.h"
#include "game/items/rewards/reward_config.h"

struct ChallengeRankItemData {
  int rank = 0;
  std::string player;  // empty: herself
  int score = 0;
  bool isSelf = false;
  std::vector<RewardConfig> rewards;
};

struct ChallengeRanking {
  static constexpr int places = 10;

  // A battle with points on both sides.
  static void Book(ChallengeSaveData& save, int themeIndex, int playerScore, int rivalScore);
  static int ScoreFor(int place, int baseline, int themeIndex);  // that it takes
  static std::vector<RewardConfig> PrizeOf(int place);
  static int PointsToNextPlace(const ChallengeStateData& day,
                               int themeIndex);  // 0: she has won nothing, or all
  static std::vector<ChallengeRankItemData> Rows(const ChallengeStateData& day, int themeIndex);
};
