// ContestVote: she votes on others: two looks for one wish, five times, and there is energy for the next contest. What she hasn't
// collected is kept, and comes by itself when the game starts again.
#pragma once
#include <string>
#include <vector>

#include "game/events/contest/contest_tables.h"
#include "game/items/rewards/reward_module.h"

struct ContestVote {
  static constexpr int votesInRound = 5;

  // For testers: always the contest of this index, 0 for any; and everybody in this piece, if there is one.
  static inline int debugIndex = 0;
  static inline std::string debugPiece;
  static inline bool hasDebugPiece = false;

  static const ContestConfig* Next();  // never the same twice in a row; null while there is none
  // What two women wear for it; none when nobody can meet its wishes.
  static std::vector<std::vector<std::string>> Dress(const ContestConfig& contest);

  // How many like each of them. The one that she has chosen mostly wins.
  struct Likes {
    int left = 0, right = 0;
  };
  static Likes Count(bool isLeftChosen);

  static bool HasReward();  // of rounds that she has finished
  static RewardConfig Reward();
  static void FinishRound();
  static RewardList Claim();
};
