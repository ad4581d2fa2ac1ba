/*
 * Answers questions about the contest tables: which contests form a group, which group follows,
 * what a place brings, and which event and feature belong to a type. The lookups walk through the
 * rows and compare fields, so they don't depend on the keys. Contests are handed out as pointers
 * into the loaded table, not as copies.
 */
#include "game/events/contest/contest_tables.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(ContestConfig)
REGISTER_TYPE(LeaderboardConfig)
REGISTER_TYPE(LeaderboardLikesConfig)
REGISTER_TYPE(RankingProbsConfig)
REGISTER_TYPE(RankingResultConfig)
TABLE_HOLDER(ContestTables)

const ContestTables& ContestTables::Get() { return StaticDataService<ContestTables>::Instance().GameData; }

// Wishes that accept anything are dropped, so a shoe wish between two open ones comes back alone.
// With none left, one default wish stands in, and callers needn't handle an empty list.
std::vector<RequirementConfig> ContestConfig::Requirements() const {
  std::vector<RequirementConfig> wishes{requirement1, requirement2, requirement3};
  std::erase_if(wishes, [](const RequirementConfig& wish) { return wish.IsAnyItem(); });
  return wishes.empty() ? std::vector{RequirementConfig()} : wishes;
}

std::vector<RewardConfig> LeaderboardConfig::Rewards() const {
  std::vector<RewardConfig> rewards{reward1, reward2, reward3};
  std::erase_if(rewards, [](const RewardConfig& reward) { return !reward.IsValid(); });
  return rewards;
}

std::vector<const ContestConfig*> ContestTables::GroupOf(ContestType type, int group) const {
  std::vector<const ContestConfig*> contests;
  for (const auto& [id, contest] : contestConfig)
    if (contest.contestType == type && contest.contestGroup == group) contests.push_back(&contest);
  return contests;
}

// One pass finds the smallest group of the type and the smallest above the given one, in whatever
// order the rows come. With groups 1, 2 and 5, 2 leads to 5, 5 back to 1, and 0 to 1. As 0 marks
// "none", a real group has to be above it.
int ContestTables::GroupAfter(ContestType type, int group) const {
  int first = 0, next = 0;
  for (const auto& [id, contest] : contestConfig) {
    const int own = contest.contestGroup;
    if (contest.contestType != type) continue;
    if (first == 0 || own < first) first = own;
    if (own > group && (next == 0 || own < next)) next = own;
  }
  return next != 0 ? next : first;
}

std::vector<RewardConfig> ContestTables::PrizeOf(const ContestConfig& contest, int place) const {
  // The first row that fits decides. One without valid rewards gives an empty list too, but no log
  // entry.
  for (const auto& [id, row] : contestLeaderboardConfig)
    if (row.PresetID == contest.rewardPresets && row.Position == place) return row.Rewards();
  LogError("The contest {0} has no prize for place {1}", contest.id, place);
  return {};
}

GameEventType EventTypeOf(ContestType type) {
  switch (type) {
    case ContestType::Daily:
      return GameEventType::FashionContest;
    case ContestType::Premium:
      return GameEventType::FashionContestPremium;
    case ContestType::Fast:
      return GameEventType::FashionContestFast;
    case ContestType::None:
      break;
  }
  return GameEventType::None;
}

FeatureID FeatureOf(ContestType type) {
  return type == ContestType::Premium ? FeatureID::FashionContestPremium
         : type == ContestType::Fast  ? FeatureID::FashionContestFast
                                      : FeatureID::FashionContest;
}
