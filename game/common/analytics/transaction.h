// AnalyticsTransaction: one action of the player that changes what she owns, such as a purchase or a collected reward.
// Each change is an event of its own; one id joins them, so that what was paid and what came of it can be compared.
//
//   AnalyticsTransaction transaction;
//   transaction.buttonId = "collect";
//   transaction.Add(PropID::HardCurrency, -50);   // after the change: the balance is told too
//   transaction.Add(dressId, 1);
//   transaction.LogEvent();
#pragma once
#include <string>
#include <vector>

#include "game/core/analytics/game_analytics.h"
#include "game/items/rewards/reward_module.h"

class AnalyticsTransaction {
 public:
  explicit AnalyticsTransaction(const std::string& transactionId = {});  // empty: a new one

  std::string transactionId;
  std::string buttonId;        // what she pressed
  std::string locationSource;  // where: the present scene, unless it is set
  std::string shopId, shopName;
  std::string reasonExtra;  // "gems_purchase"
  std::string missionId;    // else the mission that is under way
  std::string reason;       // of all its changes, in place of "use" and "collect"

  // Negative: spent. A change may have a reason of its own. What is no good of hers (a client, a feature) is left out.
  void Add(std::string_view id, int change, const std::string& ownReasonExtra = {});
  void Add(const RewardList& rewards);
  void AddStorePack(const std::string& product, const std::string& buttonSource);
  void LogEvent() const;

 private:
  struct Change {
    std::string event;
    GameAnalytics::Parameters parameters;
    std::string reasonExtra;
  };
  std::vector<Change> changes_;
};
