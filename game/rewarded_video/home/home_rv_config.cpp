/*
 * Picks the row of the home video table that is offered next. A row qualifies when all its rewards
 * can be used now and the level lies in its range; HomeRvRewardSelector draws by weight among
 * those of its own type. It remembers the row it drew, to pass it over the next time.
 */
#include "game/rewarded_video/home/home_rv_config.h"

#include <algorithm>
#include <limits>

#include "engine/base/type_info.h"
#include "game/common/rewarded_video/event_videos.h"
#include "game/core/basics/random_tool.h"
#include "game/items/catalogue/prop_id.h"

REGISTER_TYPE(HomeRvConfig)
TABLE_HOLDER(HomeRvConfigJson)

static const Dict<std::string, HomeRvConfig>& Rows() {
  return StaticDataService<HomeRvConfigJson>::Instance().GameData.homeRvConfigs;
}

// What belongs to an event can be used only during it.
static bool CanBeUsed(const RewardConfig& reward) {
  return reward.rewardId == PropID::SoftCurrency || reward.rewardId == PropID::HardCurrency ||
         reward.rewardId == PropID::MysteryBooster ||
         std::ranges::find(PropID::BoosterIds, reward.rewardId) != PropID::BoosterIds.end() ||
         EventCurrencies::IsOpen(reward.rewardId);
}

// The test for empty is needed because all_of is true for an empty list.
bool HomeRvConfig::IsUnlocked() const { return !rewards.empty() && std::ranges::all_of(rewards, &CanBeUsed); }

bool HomeRvConfig::IsAvailableOnLevel(int level) const {
  // Both ends count: 5 and 8 mean levels 5 to 8, while 5 and 0 mean from 5 on.
  return IsUnlocked() && level >= seLevelMin && (seLevelMax < 1 || level <= seLevelMax);
}

int HomeRvRewardSelector::OpenLevel() const {
  // Stays at the largest int when the type has no rows.
  int lowest = std::numeric_limits<int>::max();
  for (const auto& [id, row] : Rows())
    if (row.RVType == type_) lowest = std::min(lowest, row.seLevelMin);
  return lowest;
}

const HomeRvConfig* HomeRvRewardSelector::GetRandomItem(int level) {
  std::vector<const HomeRvConfig*> candidates;
  std::vector<int> weights;
  for (const auto& [id, row] : Rows()) {
    if (row.RVType != type_ || id == last_ || !row.IsAvailableOnLevel(level)) continue;
    candidates.push_back(&row);
    weights.push_back(row.weight);
  }
  if (candidates.empty()) {
    // The row passed over may still do, but its event or level range can have ended since, so it
    // is tested again.
    const HomeRvConfig* same = Rows().Find(last_);
    return same && same->IsAvailableOnLevel(level) ? same : nullptr;
  }
  const int index = RandomTool::GetRandomByWeight(weights);
  const HomeRvConfig* chosen = index < 0 ? candidates.back() : candidates[std::size_t(index)];
  last_ = chosen->id;
  return chosen;
}
