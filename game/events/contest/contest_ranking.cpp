/*
 * Decides her place in a contest and makes up the ranking around it. Rows draws the place once and
 * saves it in the contest, then builds the rows from the tables and adds five lower ones. Names
 * and scores aren't saved, so a caller that needs them twice must keep the rows.
 */
#include "game/events/contest/contest_ranking.h"

#include <algorithm>

#include "game/core/basics/random_tool.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/rival_names.h"
#include "game/items/catalogue/prop_id.h"

template <class T, class Key>
static std::vector<const T*> Sorted(const Dict<std::string, T>& table, Key key) {
  // Holds pointers into the table, so the result must not outlive it.
  std::vector<const T*> rows;
  for (const auto& [id, row] : table) rows.push_back(&row);
  std::ranges::stable_sort(rows, {}, key);
  return rows;
}

int ContestRanking::Draw(int contestsBefore) {
  const ContestTables& tables = ContestTables::Get();
  const auto fixed = Sorted(tables.contestRankingResultConfig, &RankingResultConfig::ContestPlayed);
  // The first contests have set places: with 0 played before, the first row counts, and so on
  // until the rows run out.
  if (contestsBefore < std::ssize(fixed)) return fixed[std::size_t(contestsBefore)]->Position;
  // The last row by index whose playCount has been reached wins; the first row stands in when none
  // has.
  const RankingProbsConfig* chances = nullptr;
  for (const RankingProbsConfig* row : Sorted(tables.contestRankingProbsConfig, &RankingProbsConfig::index))
    if (!chances || row->playCount <= contestsBefore) chances = row;
  const std::vector<int> positions = chances ? chances->Positions() : std::vector<int>();
  // The chances are taken off the roll in turn until it is used up. With chances of 50, 30 and 20,
  // a roll of 65 leaves 15 after the first and -15 after the second: place 2.
  int left = GameRandom().Range(1, 101);
  for (std::size_t i = 0; i < positions.size(); ++i)
    if ((left -= positions[i]) <= 0) return int(i) + 1;
  // Reached when there are no chances, or when they add up to less than the roll.
  return 5;
}

std::vector<ContestRankItemData> ContestRanking::Rows(ContestMission& contest) {
  const ContestSaveData& save = *GameEntry::GetModule<StorageManager>().StorageData().contestSaveData;
  // Rank 0 means not drawn yet. Saving it at once keeps her place the same in later calls.
  if (contest.Data().rank == 0)
    contest.Change([&](ContestItemSaveData& data) { data.rank = Draw(save.totalContestCount); });
  RivalNames names;
  std::vector<ContestRankItemData> rows;
  const ContestTables& tables = ContestTables::Get();
  for (const auto* likes : Sorted(tables.contestLbLikesConfig, &LeaderboardLikesConfig::Position))
    rows.push_back({.rank = likes->Position,
                    .player = names.Next(),
                    .score = GameRandom().Range(likes->MinLikes, likes->MaxLikes),
                    .isSelf = likes->Position == contest.Data().rank,
                    .rewards = tables.PrizeOf(contest.Config(), likes->Position)});
  int above = rows.empty() ? 0 : rows.back().score;
  // Each score lies between 90 and 100 percent of the one above, so the order holds: below 1000
  // comes 900 to 1000. The ranks go on from the rows before.
  for (const int coins : {30, 25, 20, 15, 10}) {
    above = int(GameRandom().Range(0.9f * float(above), float(above)));
    rows.push_back({.rank = int(rows.size()) + 1,
                    .player = names.Next(),
                    .score = above,
                    .rewards = {{std::string(PropID::SoftCurrency), coins}}});
  }
  return rows;
}
