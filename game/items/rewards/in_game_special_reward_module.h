// The fixed sets of rewards that steps of the tutorial hand out.
#pragma once
#include "game/items/rewards/reward_module.h"

class InGameSpecialRewardModule : public FrameworkModule {
 public:
  void InitModule() override {}

  // False, and no rewards, when there is no such set.
  bool GenerateRewards(std::string_view id, RewardList& rewards);
};
