/*
 * Merges reward records by id: a 2, b 1, a 3 becomes a 5, b 1.
 */
#include "game/items/rewards/reward_config.h"

#include "engine/base/dict.h"
#include "engine/base/math.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(RewardConfig)

std::vector<RewardConfig> MergeReward(const std::vector<RewardConfig>& records) {
  // Summed in 64 bits, so that large amounts reach the clamp below instead of overflowing an int
  // on the way.
  Dict<std::string, std::int64_t> counts;
  for (const RewardConfig& record : records) counts[record.rewardId] += record.count;
  std::vector<RewardConfig> merged;
  for (const auto& [id, count] : counts) merged.push_back({id, ClampToInt32(count)});
  return merged;
}
