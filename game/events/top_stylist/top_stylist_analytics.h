#pragma once
#include <string>

#include "game/items/rewards/reward_module.h"

class Role;

// What is reported of the evening show. Each round counts as a mission of its own.
struct TopStylistAnalytics {
  static constexpr const char* scoring = "scoring_top_stylist";  // where her places are told
  static inline std::string enteredFrom;  // the way by which she has come to the battle

  static void SendAvailable();  // the round that she can play now, once
  static void SendStarted();
  struct Round {
    int place = 0;  // from 0
    int score = 0;
    float seconds = 0;  // that she had
    bool isOut = false;
    std::string model;   // who is dressed
    std::string reward;  // the place that is paid; empty: the battle goes on
  };
  static void SendEnded(const std::string& roundId, const std::string& roundGuid, const Round& round);
  static void SendLook(const Role& herself);
  static std::string RewardOf(int place);                  // "MissionReward1stPlace"
  static std::string PopupOf(int place, int competitors);  // "top_stylist_1st_place"
  static void SendRewards(const RewardList& rewards);
  static void SendWaitSkipped(int gems);
  static void SendMiniGameEnd(float seconds, int popped);
  static void SendMapButton();
};
