// What analytics learn of the fashion contest.
#pragma once
#include "game/items/rewards/reward_module.h"

class ContestMission;
class Role;
enum class ContestType : int;

struct ContestAnalytics {
  static void SendHomeButton();
  static void SendAvailable(ContestMission& contest);  // once, when its runway is here
  static void SendStarted(const ContestMission& contest);
  static void SendLook(const ContestMission& contest, const Role& herself);  // at each submit
  static void SendCost(const ContestMission& contest, int energy);
  // Her prize is hers: of one contest, or of several that she collects at once.
  static void SendResult(const ContestMission& contest, const RewardList& rewards, int likes,
                         const char* button = "claim");
};
