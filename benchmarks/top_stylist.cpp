// The evening show without its drawing: its list of battles, what soap bubbles add to a frame, and the longest frame while her
// rivals come and dress.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>

#include "benchmarks/whole_game.h"
#include "game/events/game_event_manager.h"
#include "game/events/top_stylist/bubble_spawner.h"
#include "game/events/top_stylist/top_stylist_event.h"
#include "game/events/top_stylist/top_stylist_record.h"
#include "game/events/top_stylist/top_stylist_rivals.h"
#include "game/items/rewards/stylist_points.h"

namespace {

// Measures the evening show: the opening of its list, the time that bubbles add to a frame, and
// the longest frame while rivals come and change. Begin readies the game for each of them, with
// points added and an event skipped. The list uses the library's own timer. The other two work out
// their figure with SecondsOf and report it through SetIterationTime, which is why they are
// registered with manual time.
TopStylistModule& Begin() {
  StartWholeGame();
  AddStylistPoints(100000);
  TopStylistModule& show = GameEntry::GetModule<TopStylistModule>();
  show.Skip("TSevent_01");
  return show;
}

// Of this thread alone, whatever else the machine does.
double SecondsOf(const auto& work) {
  const auto now = [] {
    timespec time{};
    // The clock stands still while the thread sleeps or waits, so only its own work is counted.
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    // 2 s and 500,000,000 ns become 2.5.
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
  };
  const double begin = now();
  work();
  return now() - begin;
}

void OpenTopStylistList(benchmark::State& state) {
  Begin();
  UIManager& panels = GameEntry::GetModule<UIManager>();
  const char* const path = "ui/top_stylist/TopStylistEventInfoPop";
  const auto close = [&] {
    // A list that is not open yields null, and then only the frames are run.
    if (UIPanel* list = panels.GetUI(path)) panels.CloseUIWithoutPlayHide(list);
    RunFrames(2);
  };
  panels.OpenUI(path).Forget();
  RunFrames(10);
  close();
  for (auto _ : state) {
    // The call alone is timed. What the panel still has to do in the ten frames after it falls in
    // the pause.
    panels.OpenUI(path).Forget();
    state.PauseTiming();
    RunFrames(10);
    close();
    state.ResumeTiming();
  }
}
BENCHMARK(OpenTopStylistList)->Unit(benchmark::kMillisecond)->Iterations(50);  // under 2

void FrameWithBubbles(benchmark::State& state) {
  constexpr int bubbles = 9;
  Begin();
  // The mean of 200 frames, since the difference looked for is small beside the swings of a single
  // one.
  const auto frames = [] { return SecondsOf([] { RunFrames(200); }) / 200; };
  UIManager& panels = GameEntry::GetModule<UIManager>();
  const Task<Ref<UIPanel>> opening = panels.OpenUI("ui/top_stylist/TopStylistBubbleMiniGameView");
  RunFrames(30);
  BubbleSpawner& field = *opening.Result()->Owner()->GetInChildren<BubbleSpawner>();
  field.cycleSpawnCount = field.cycleSpawnMaxCount = bubbles;
  for (auto _ : state) {
    const double without = frames();
    field.StartSpawn();
    RunFrames(2);
    const double with = frames();
    field.EndSpawn();
    // Gives the field time to empty, because the next pass begins by measuring frames without
    // bubbles.
    RunFrames(60);
    // If 200 frames average 310 µs with bubbles and 300 µs without, 10 µs are reported. Chance can
    // turn the difference negative, and that counts as 0.
    state.SetIterationTime(std::max(with - without, 0.0));
  }
}
BENCHMARK(FrameWithBubbles)->Unit(benchmark::kMicrosecond)->UseManualTime()->Iterations(10);  // under 20

// Three come, and dress for each round.
void LongestFrameWithRivals(benchmark::State& state) {
  Begin();
  for (auto _ : state) {
    double longest = 0;
    // Runs one frame at a time until the task is done and keeps the slowest: after 4, 9 and 6 ms
    // `longest` is 9 ms. It carries on through all waits of one iteration and starts from 0 in the
    // next.
    const auto wait = [&](const auto& task) {
      while (!task.IsDone()) longest = std::max(longest, SecondsOf([] { RunFrames(1); }));
    };
    const Ref<TopStylistCompetitor> player = MakeRef<TopStylistCompetitor>();
    player->isPlayer = true;
    TopStylists all = TopStylistRivals::Invite(3);
    for (const Ref<TopStylistCompetitor>& rival : all) wait(TopStylistRivals::Come(rival));
    // The player joins only now because Come is meant for the rivals alone, while Dress and Change
    // are given all four.
    all.push_back(player);
    int number = 0;
    // The result of NextBattle is dereferenced, so a battle must still be ahead.
    for (const TopStylistRoundConfig* round :
         TopStylistTables::Get().RoundsOf(*GameEntry::GetModule<TopStylistModule>().NextBattle())) {
      player->BeginRound();
      MissionScore score;
      score.totalScore = 400;
      // Rounds count from 1, and Dress below is given the same number.
      player->SubmitRound(++number, score, {"shirt_0008_01"});
      // Dress does its work within the call and outside any frame, so it is timed by itself and
      // weighed like a frame.
      longest = std::max(longest, SecondsOf([&] { TopStylistRivals::Dress(all, *round, number, 1); }));
      wait(TopStylistRivals::Change(all));
    }
    TopStylistRivals::Leave(all);
    RunFrames(5);
    // The slowest moment is reported, not a sum, and the library averages it over the five
    // iterations.
    state.SetIterationTime(longest);
  }
}
BENCHMARK(LongestFrameWithRivals)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);  // under 30

}  // namespace
