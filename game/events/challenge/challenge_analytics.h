// ChallengeAnalytics: tells analytics how a day of the Look of the Day goes.
#pragma once
#include <string>

#include "game/items/rewards/reward_module.h"

struct BattleConfig;
class ChallengeMission;
class Role;

struct ChallengeAnalytics {
  struct BattleScores {
    int player = 0, rival = 0;
    int tried = 0;  // how often she put on what she doesn't own
  };

  static void SendChallengeAvailable(const ChallengeMission& day);
  static void SendChallengeCompleted(const ChallengeMission& day, const RewardList& rewards);
  static void SendChallengeExpired(const ChallengeMission& day);
  static void SendJoin(const ChallengeMission& day);   // somebody is looked for
  static void SendLeave(const ChallengeMission& day);  // and found
  static void SendMissionStarted(
      const ChallengeMission& day);               // before its state changes; once for each battle
  static void SendWalkSkipped(bool hasMessages);  // her way to the battle
  static void SendBattleAvailable(const ChallengeMission& day);  // the next one
  static void SendLook(const ChallengeMission& day, const Role& herself);  // at each submit
  // Once it is counted, while its id still holds.
  static void SendBattleResult(const ChallengeMission& day, const BattleConfig& battle, BattleScores scores,
                               const RewardList& rewards);
  static void SendWaitSkipped(int gems, const std::string& location);
};
