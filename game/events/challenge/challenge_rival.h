// ChallengeRival: how a battle ends is decided before it begins; then somebody is dressed who makes it come true.
#pragma once
#include <string>
#include <vector>

#include "game/bots/ootd_bot_generator.h"
#include "game/items/scoring/mission_score.h"

struct BattleConfig;
struct ChallengeConfig;

struct BattleOutcome {
  bool isWin = false;
  int winChance = 0;  // in percent
};

struct ChallengeRival {
  std::vector<std::string> dressIds;
  MissionScore score;

  static BattleOutcome Decide(int themeIndex, int played, int playedEver);

  // Above the player's points when she is to lose, below them when she is to win. `worn` are the player's pieces;
  // `seen`, what the last rivals wore, she rather leaves at home.
  static ChallengeRival Dress(const ChallengeConfig& theme, const BattleConfig& battle, int playerScore,
                              bool isPlayerToWin, const std::vector<std::string>& worn,
                              const std::vector<std::string>& seen = {});
  static MissionScore ScoreOf(const OOTDBotResult& outfit, int playerScore, bool isPlayerToWin);
};
