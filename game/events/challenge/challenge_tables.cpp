/*
 * Answers questions about the rows of the challenge tables: which theme follows, which battles it
 * has, and what a battle asks, gives and is modified by. Numbered columns are gathered into lists
 * without their unused entries.
 */
#include "game/events/challenge/challenge_tables.h"

#include <algorithm>

#include "engine/base/type_info.h"

REGISTER_TYPE(ChallengeConfig)
REGISTER_TYPE(BattleConfig)
REGISTER_TYPE(WinLoseConfig)
REGISTER_TYPE(WinRateConfig)
REGISTER_TYPE(LeaderboardCoefConfig)
REGISTER_TYPE(LeaderboardRewardsConfig)
REGISTER_TYPE(BattleModifierConfig)
TABLE_HOLDER(ChallengeTables)

std::vector<std::string> ChallengeConfig::Dialogs() const {
  std::vector<std::string> keys{dialog1, dialog2, dialog3, dialog4, dialog5, dialog6};
  std::erase(keys, "");
  return keys;
}

std::vector<RequirementConfig> BattleConfig::Requirements() const {
  std::vector<RequirementConfig> wishes{requirement1, requirement2, requirement3};
  std::erase_if(wishes, [](const RequirementConfig& wish) { return wish.IsAnyItem(); });
  // Wishes that any item meets are dropped; if none is left, a single default one stands in, so
  // the list is never empty.
  return wishes.empty() ? std::vector{RequirementConfig()} : wishes;
}

std::vector<DressTag1> BattleConfig::BonusTags() const {
  std::vector<DressTag1> tags{missionTag1, missionTag2};
  std::erase(tags, DressTag1::None);
  return tags;
}

std::vector<RewardConfig> BattleConfig::Rewards(bool isWin) const {
  std::vector<RewardConfig> rewards =
      isWin ? std::vector{winReward1, winReward2, winReward3, winReward4} : std::vector{loseReward};
  std::erase_if(rewards, [](const RewardConfig& reward) { return !reward.IsValid(); });
  return rewards;
}

BattleWinLose WinLoseConfig::Of(int played) const {
  const BattleWinLose all[] = {battle1, battle2, battle3, battle4, battle5, battleNext};
  // With 0 played it gives battle1, with 4 battle5, and from 5 on battleNext.
  return all[std::clamp(played, 0, 5)];
}

const ChallengeConfig* ChallengeTables::ThemeAfter(int lastIndex) const {
  const ChallengeConfig *first = nullptr, *next = nullptr;
  for (const auto& [id, theme] : ootdChallengeConfig) {
    // Themes without battles can be neither next nor first. With playable indices 1, 2 and 4, a
    // last index of 2 gives 4, and 4 gives 1 again.
    if (BattlesOf(id).empty()) continue;
    if (!first || theme.index < first->index) first = &theme;
    if (theme.index > lastIndex && (!next || theme.index < next->index)) next = &theme;
  }
  return next ? next : first;
}

std::vector<const BattleConfig*> ChallengeTables::BattlesOf(std::string_view theme) const {
  std::vector<const BattleConfig*> battles;
  for (const auto& [id, battle] : ootdBattleConfig)
    if (battle.challengeId == theme) battles.push_back(&battle);
  std::ranges::stable_sort(battles, {}, &BattleConfig::index);
  return battles;
}

float ChallengeTables::ModifierOf(int battle) const {
  const BattleModifierConfig* last = nullptr;
  // Takes the highest row not above the battle: with rows 1, 3 and 5, battle 4 uses row 3. Below
  // the lowest row the result is 0.
  for (const auto& [id, row] : ootdBattleModifierConfig)
    if (row.battleIndex <= battle && (!last || row.battleIndex > last->battleIndex)) last = &row;
  return last ? last->battleModifier : 0;
}
