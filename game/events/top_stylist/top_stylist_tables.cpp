/*
 * Answers questions about the show's tables: which events, battles and rounds there are, what a
 * place earns and how likely a win is. The lookups walk the rows in their order and hand out
 * pointers into the tables, not copies. IsPlayable is built on the other lookups and names the
 * first thing that a battle lacks.
 */
#include "game/events/top_stylist/top_stylist_tables.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(TopStylistPositionRewardConfig)
REGISTER_TYPE(TopStylistBattleConfig)
REGISTER_TYPE(TopStylistRoundConfig)
REGISTER_TYPE(TopStylistWinRateConfig)
TABLE_HOLDER(TopStylistTables)

std::vector<RewardConfig> TopStylistBattleConfig::RewardsOf(int place) const {
  const TopStylistPositionRewardConfig* const positions[] = {&position1, &position2, &position3, &position4};
  // Places outside the four are clamped: 6 gets the rewards of position4, -1 those of position1.
  const TopStylistPositionRewardConfig& position = *positions[std::clamp(place, 0, 3)];
  std::vector<RewardConfig> rewards{position.reward1, position.reward2};
  std::erase_if(rewards, [](const RewardConfig& reward) { return !reward.IsValid(); });
  return rewards;
}

std::vector<RequirementConfig> TopStylistRoundConfig::Requirements() const {
  std::vector<RequirementConfig> wishes{requirement1, requirement2, requirement3};
  std::erase_if(wishes, [](const RequirementConfig& wish) { return wish.IsAnyItem(); });
  // Without a real wish the list holds one default requirement, so callers can count on a first
  // element.
  return wishes.empty() ? std::vector{RequirementConfig()} : wishes;
}

std::vector<DressTag1> TopStylistRoundConfig::BonusTags() const {
  std::vector<DressTag1> tags{bonusTag1, bonusTag2};
  std::erase(tags, DressTag1::None);
  return tags;
}

float TopStylistWinRateConfig::PercentOf(int round) const {
  constexpr float later = 50;
  // Any other round, such as index 3, gets the fixed 50.
  return round == 0   ? winPercentRound1
         : round == 1 ? winPercentRound2
         : round == 2 ? winPercentRound3
                      : later;
}

std::vector<std::string> TopStylistTables::EventIds() const {
  std::vector<std::string> ids;
  // Several battles share an event, so an id is added only when it isn't in the list yet; the
  // order is that of first appearance.
  for (const auto& [id, battle] : topStylistBattleConfig)
    if (!battle.eventId.empty() && std::ranges::find(ids, battle.eventId) == ids.end())
      ids.push_back(battle.eventId);
  return ids;
}

TopStylistTables::Battles TopStylistTables::BattlesOf(std::string_view eventId) const {
  Battles battles;
  for (const auto& [id, battle] : topStylistBattleConfig)
    if (battle.eventId == eventId) battles.push_back(&battle);
  return battles;
}

TopStylistTables::Rounds TopStylistTables::RoundsOf(const TopStylistBattleConfig& battle) const {
  Rounds rounds;
  // Both ids must match: the same battleId under another event is another battle.
  for (const auto& [id, round] : topStylistRoundConfig)
    if (round.eventId == battle.eventId && round.battleId == battle.battleId) rounds.push_back(&round);
  return rounds;
}

int TopStylistTables::CompetitorsIn(const TopStylistBattleConfig& battle) const {
  const Rounds rounds = RoundsOf(battle);
  return rounds.empty() ? 0 : rounds.front()->competitors;
}

const TopStylistWinRateConfig* TopStylistTables::WinRateAfter(std::int64_t battles) const {
  const TopStylistWinRateConfig* last = nullptr;
  for (const auto& [id, row] : topStylistWinRateConfig) {
    // Relies on rows sorted by rising battleCount. With rows at 0, 5 and 10, 7 battles give the
    // row at 5; a row out of order would end the search too early.
    if (row.battleCount > battles) break;
    last = &row;
  }
  return last;
}

bool TopStylistTables::IsPlayable(const TopStylistBattleConfig& battle) const {
  const Rounds rounds = RoundsOf(battle);
  const auto isAlone = [](const TopStylistRoundConfig* round) { return round->competitors < 2; };
  // The order of the checks matters for the log: only the first lack is named. Rewards are tested
  // for the fourth place alone, and a win rate must exist from battle 0 on.
  const char* const missing = rounds.empty()                         ? "rounds"
                              : std::ranges::any_of(rounds, isAlone) ? "rivals"
                              : battle.RewardsOf(3).empty()          ? "presents"
                              : !WinRateAfter(0)                     ? "win rates"
                                                                     : nullptr;
  if (missing) LogError("Top stylist: {0} can't be played, it has no {1}", battle.id, missing);
  return !missing;
}
