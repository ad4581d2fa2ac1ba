/*
 * Gathers the answers of all registered events to a win into one list, leaving out amounts of zero
 * or less.
 */
#include "game/items/rewards/extra_rewards.h"

#include "game/core/start/unowned.h"

static const bool isAsked = Registry<Unowned>::Add(
    {"extra rewards", [] { return PlaceConfig::Without<ExtraReward>(&PlaceConfig::prizes); }});

std::vector<RewardConfig> ExtraRewards::For(const Win& win) {
  std::vector<RewardConfig> rewards;
  for (const ExtraReward& event : Registry<ExtraReward>::All())
    for (RewardConfig& reward : event.answer(win))
      if (reward.count > 0) rewards.push_back(std::move(reward));
  return rewards;
}

int Win::OfNewStars(int first, int second, int third) const {
  const int worth[] = {first, second, third};
  int sum = 0;
  // From 1 star at best to 3 now, this adds worth[1] and worth[2], the second and third star. An
  // equal or worse result adds nothing; stars must not exceed 3.
  for (int star = starsBefore; star < stars; ++star) sum += worth[star];
  return sum;
}
