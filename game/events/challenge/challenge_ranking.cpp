/*
 * Works out the places of a day from her scores. Book is the one that writes: it fixes the day's
 * baseline at the first battle, then raises top score and rank with wins. ScoreFor turns a place
 * into points as a percentage above or below that baseline, and PlaceFor, PointsToNextPlace and
 * Rows all build on it, so the three agree on what a place takes.
 */
#include "game/events/challenge/challenge_ranking.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/base/math.h"
#include "engine/base/random.h"
#include "game/core/tables/general_data.h"
#include "game/events/challenge/challenge_tables.h"
#include "game/events/rival_names.h"
#include "game/items/catalogue/prop_id.h"

static std::vector<int> PositionsOf(int themeIndex) {
  const LeaderboardCoefConfig* row =
      ChallengeTables::Get().ootdLeaderboardCoefConfig.Find(std::to_string(themeIndex));
  return row ? row->Positions() : std::vector<int>();
}

// A part of what she has scored lately, today excepted.
static int BaselineFrom(const std::vector<int>& scores, int playerScore) {
  // Without earlier scores today's stands in for the average. Scores of 400 and 600 average 500; a
  // setting of 80 percent would make the baseline 400, and fractions are rounded up.
  const float average =
      scores.empty() ? float(playerScore)
                     : float(std::accumulate(scores.begin(), scores.end(), 0.0)) / float(scores.size());
  return int(std::ceil(average * float(GeneralDataMgr::GetInt("OOTD_Baseline_Percent")) * 0.01f));
}

// Searches from the top and stops at the first place whose points she has. It looks no further
// than lastPlace and falls back on it, so a rank can't get worse.
static int PlaceFor(int score, int baseline, int lastPlace, int themeIndex) {
  const int count = std::min(int(PositionsOf(themeIndex).size()), lastPlace);
  for (int place = 1; place <= count; ++place)
    if (score >= ChallengeRanking::ScoreFor(place, baseline, themeIndex)) return place;
  return lastPlace;
}

void ChallengeRanking::Book(ChallengeSaveData& save, int themeIndex, int playerScore, int rivalScore) {
  constexpr std::size_t mostScores = 10;
  constexpr int firstPlace = 9;  // that any win brings
  ChallengeStateData& day = *save.stateData;
  // Must precede the push_back below, or today's score would enter its own yardstick. Once set, it
  // holds for the day.
  if (day.baseline <= 0) day.baseline = BaselineFrom(save.lastBattleScores, playerScore);
  save.lastBattleScores.push_back(playerScore);
  if (save.lastBattleScores.size() > mostScores) save.lastBattleScores.erase(save.lastBattleScores.begin());
  day.autoShowPlaceTip = false;
  // A loss or a tie has already entered the recent scores, but changes neither top score nor rank.
  if (playerScore <= rivalScore) return;
  const int before = day.rank < 1 ? firstPlace : day.rank;
  day.topScore = std::max(day.topScore, playerScore);
  day.rank = PlaceFor(day.topScore, day.baseline, before, themeIndex);
  // True if this win left her where she was, which includes a first win that lands on 9; on place
  // 1 there is nothing left to climb.
  day.autoShowPlaceTip = day.rank == before && day.rank > 1;
}

int ChallengeRanking::ScoreFor(int place, int baseline, int themeIndex) {
  const std::vector<int> positions = PositionsOf(themeIndex);
  const int count = int(positions.size());
  if (count == 0) return baseline;
  // Places outside the table are extrapolated. If it has 8 places and ends at -30, place 10 gets
  // -40, which is 240 points on a baseline of 400. The floor of -100 keeps the result from going
  // below zero.
  const int percent = place <= 0      ? std::max(positions.front() + 20, 150)
                      : place > count ? std::max(positions.back() - 5 * (place - count), -100)
                                      : positions[std::size_t(place - 1)];
  return RoundToInt(float(percent + 100) / 100 * float(baseline));
}

std::vector<RewardConfig> ChallengeRanking::PrizeOf(int place) {
  for (const auto& [id, row] : ChallengeTables::Get().ootdLeaderboardRewardsConfig) {
    if (row.position != place) continue;
    std::vector<RewardConfig> rewards{row.reward1, row.reward2, row.reward3, row.reward4};
    std::erase_if(rewards, [](const RewardConfig& reward) { return !reward.IsValid(); });
    return rewards;
  }
  // Places without a row get coins by formula: 155 for place 4, down to 65 for place 10.
  return {{std::string(PropID::SoftCurrency), std::max(65, 215 - 15 * place)}};
}

int ChallengeRanking::PointsToNextPlace(const ChallengeStateData& day, int themeIndex) {
  if (day.topScore < 1 || day.rank == 1) return 0;
  const int place = day.rank < 1 ? places : day.rank;
  return ScoreFor(place - 1, day.baseline, themeIndex) - day.topScore;
}

// Nobody has more than the one above her.
std::vector<ChallengeRankItemData> ChallengeRanking::Rows(const ChallengeStateData& day, int themeIndex) {
  std::vector<ChallengeRankItemData> rows;
  RivalNames names;
  int upper = ScoreFor(0, day.baseline, themeIndex);
  for (int place = 1; place <= places; ++place) {
    const int lower = ScoreFor(place, day.baseline, themeIndex);
    ChallengeRankItemData row{.rank = place, .isSelf = place == day.rank, .rewards = PrizeOf(place)};
    row.score = row.isSelf ? day.topScore : GameRandom().Range(lower, upper);
    if (!row.isSelf) {
      row.player = names.Next();
      // Her real score may lie below the band of her place, as any win brings 9. If she has 100
      // there and place 10 draws 220, it is cut to 100.
      if (!rows.empty()) row.score = std::min(row.score, rows.back().score);
    }
    rows.push_back(std::move(row));
    upper = lower;
  }
  return rows;
}
