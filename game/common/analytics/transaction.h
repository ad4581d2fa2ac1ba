// What the player gets and pays, and what analytics learn of it, in one call:
//
//   Give(rewards, {.button = "claim", .reason = "zodiac_reward"});
//
// Where one action changes more than that, its parts are told as one, after they have changed: the balance is told too.
//
//   AnalyticsTransaction({.button = "spin", .reason = "fortune_wheel_reward"})
//       .Add(PropID::FortuneWheelCoin, -cost, "fortune_wheel_spin")
//       .Add(turn.rewards)
//       .Tell();
#pragma once
#include <string>
#include <vector>

#include "game/core/analytics/game_analytics.h"
#include "game/items/inventory/price.h"
#include "game/items/rewards/reward_module.h"

struct Deed {            // one action of the player that changes what she owns
  std::string id;        // joins its changes, so that price and goods can be compared; empty: a new one
  std::string button;    // that she pressed
  std::string location;  // where; empty: the present scene
  std::string shop;
  std::string reason;   // "gems_purchase"
  std::string kind;     // of all its changes, in place of "use" and "collect"
  std::string mission;  // else the one that is under way
};

RewardList Give(RewardList rewards, Deed deed);   // the same ones
void Tell(const RewardList& rewards, Deed deed);  // of what was given before

class AnalyticsTransaction {
 public:
  explicit AnalyticsTransaction(Deed deed);

  // Negative: spent. A change may have a reason of its own. What is no good of hers (a client, a feature) is left out.
  AnalyticsTransaction& Add(std::string_view id, int change, const std::string& ownReason = {});
  AnalyticsTransaction& Add(const RewardList& rewards);
  AnalyticsTransaction& AddPrice(const Price& price, const std::string& ownReason = {});
  AnalyticsTransaction& AddStorePack(const std::string& shopId, const std::string& product,
                                     const std::string& source);
  void Tell() const;

 private:
  struct Change {
    std::string event;
    GameAnalytics::Parameters parameters;
    std::string reason;
  };
  Deed deed_;
  std::vector<Change> changes_;
};
