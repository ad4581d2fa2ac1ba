// What analytics learn about rewarded videos: that one was offered and could be played, and that she watched it.
#pragma once
#include <functional>
#include <string>

#include "engine/base/date_time.h"
#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/items/rewards/reward_module.h"

struct RvEventParameter {
  std::string rv_origin, rv_type, rv_variant;  // where, what for, and which form of it
  std::string timeLimited;  // "yes", "no" or the exact time; empty: the function below tells
  std::function<TimeSpan()> timeLimitedFunc;  // how long the offer stays
  std::function<bool()> sendEnableFunc;       // false: not now
  bool hasTime = true;                        // false: nothing is said about time
};

struct RvStrategyAnalytics {
  static void SendRvAvailableEvent(const RvEventParameter& parameter);
  static void SendRvWatchedEvent(RvWatchStatus status, const RvEventParameter& parameter);
  // What a video or a ticket has brought; after a multiplication only the extra amounts.
  static void SendRvTransactionEvent(const RewardList& rewards, const std::string& extraReason,
                                     const RvWatchResult& result, bool isMultiplied = false,
                                     const std::string& location = {});
  static std::string GetRvTimeLimitedParam(TimeSpan time, bool isExact);  // "yes", or "1 hours 30 minutes"
};
