// A battle of the Look of the Day without its screens: both looks are judged, it is booked, and the next one prepared.
#include <benchmark/benchmark.h>

#include "benchmarks/whole_game.h"
#include "game/characters/role/avatar_dress_data.h"
#include "game/events/challenge/challenge_manager.h"
#include "game/events/challenge/challenge_tables.h"
#include "game/items/rewards/stylist_points.h"
#include "game/items/scoring/score_manager.h"

static void PlayBattle(benchmark::State& state) {
  StartWholeGame();
  AddStylistPoints(100000);
  ChallengeManager& challenge = GameEntry::GetModule<ChallengeManager>();
  challenge.CheckGenerateEvent();
  const std::vector<std::string> worn = AvatarDressData::Load().AllIds();
  for (auto _ : state) {
    ChallengeMission& day = *challenge.Current();
    day.StartBattle();
    const BattleConfig& battle = day.NextBattle();
    const int score =
        GameEntry::GetModule<ScoreManager>().GetCalculateTotalPower(worn, battle.BonusTags()).totalScore;
    const ChallengeRival rival =
        ChallengeRival::Dress(day.Config(), battle, score, day.Outcome().isWin, worn);
    day.FinishBattle(score, rival.score.totalScore, 0);
    day.PrepareBattle();
  }
}
BENCHMARK(PlayBattle)->Unit(benchmark::kMicrosecond);  // under 2 ms
