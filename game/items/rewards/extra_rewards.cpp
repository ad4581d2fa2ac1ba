#include "game/items/rewards/extra_rewards.h"

#include <map>

#include "game/core/start/unowned.h"

static std::map<ExtraSource, ExtraRewards::Answer>& Sources() {
  static std::map<ExtraSource, ExtraRewards::Answer> sources;
  return sources;
}

static const bool isAsked = Unowned::Register("extra rewards", [] {
  return Unowned::Places(Sources(), ExtraSource::Zodiac, [](const auto& source) { return source.first; });
});

bool ExtraRewards::Register(ExtraSource source, Answer answer) {
  return Sources().emplace(source, answer).second;
}

std::vector<RewardConfig> ExtraRewards::For(const Win& win) {
  std::vector<RewardConfig> rewards;
  for (const auto& [source, answer] : Sources())
    for (RewardConfig& reward : answer(win))
      if (reward.count > 0) rewards.push_back(std::move(reward));
  return rewards;
}

int Win::OfNewStars(int first, int second, int third) const {
  const int worth[] = {first, second, third};
  int sum = 0;
  for (int star = starsBefore; star < stars; ++star) sum += worth[star];
  return sum;
}
