// HomeRvOffer: one video that the home offers, from the moment it shows itself until it is answered. The card, the cat and
// the buttons of events each present one.
#pragma once
#include <functional>
#include <string>

#include "engine/base/task.h"
#include "game/common/rewarded_video/rv_strategy_analytics.h"
#include "game/common/rewarded_video/rv_strategy_ui_helper.h"
#include "game/items/rewards/reward_module.h"
#include "game/rewarded_video/home/home_rv_config.h"

ENUM(HomeRvEndType, int, None = 0, RvWatched = 1, RvNonWatched = 2, TimerReached = 3, NoAvailableReward = 4,
     Interrupted = 5)

struct HomeRvPlace {  // what tells one kind from another in reports
  std::string location, origin, type, buttonId, ticketReason, reason;
  bool hasExactTime = true;
};

class HomeRvOffer {
 public:
  using Source = std::function<SceneObject*(const GameReward&)>;  // where a reward is shown

  HomeRvOffer(const HomeRvConfig& config, HomeRvPlace place);
  const RewardList& Rewards() const { return rewards_; }
  void ShowRewards(SceneObject* list) const;  // one cell each, named after its thing
  RvEventParameter EventParameter(float seconds) const;

  // Asks for the video. What it pays is granted with the answer, even if nothing is left to show it.
  void Ask(RvStrategyUIHelper& helper, std::function<void(HomeRvEndType)> onEnd) const;
  // After a watched one: the rewards fly home; then there is more of the same to buy.
  Task<> FlyHome(Source from) const;
  Task<> OfferMore(bool byCat = false) const;

 private:
  HomeRvPlace place_;
  RewardList rewards_;
};
