// The boards of the three mini-games.
#include "benchmarks/event_boards.h"
#include "game/events/sorting/sorting_module.h"
#include "game/events/treasure/hidden_module.h"

namespace {

void OpenMaze(benchmark::State& state) {
  // With 0 as the last maze, BeginEvents doesn't go thirty days back: the player reaches level 10
  // on 1 March itself.
  BeginEvents(DateTime(2026, 3, 1, 9), 0);
  OpenBoard(state, GameEntry::GetModule<MazeModule>(), "ui/MazeInfoPop");
}
BENCHMARK(OpenMaze)->Unit(benchmark::kMillisecond);

void OpenTreasure(benchmark::State& state) {
  // She reaches her level on 22 December 2026, thirty days earlier, and the clock is then set to
  // this day.
  BeginEvents(DateTime(2027, 1, 21, 9));
  OpenBoard(state, GameEntry::GetModule<HiddenModule>(), "ui/HiddenMainPop");
}
BENCHMARK(OpenTreasure)->Unit(benchmark::kMillisecond);

void OpenSortingTable(benchmark::State& state) {
  BeginEvents(DateTime(2027, 3, 17, 9));
  OpenBoard(state, GameEntry::GetModule<SortingModule>(), "ui/SortingMainPop");
}
BENCHMARK(OpenSortingTable)->Unit(benchmark::kMillisecond);

void CheckMiniGames(benchmark::State& state) {  // with each return home
  BeginEvents(DateTime(2027, 1, 21, 9));
  // Held by their common base, so that one loop can ask all three. A round is the cost of the
  // three together.
  CurrencyEventModule* const events[] = {&GameEntry::GetModule<MazeModule>(),
                                         &GameEntry::GetModule<HiddenModule>(),
                                         &GameEntry::GetModule<SortingModule>()};
  for (auto _ : state)
    for (CurrencyEventModule* event : events) benchmark::DoNotOptimize(event->CheckGenerateEvent());
  // OpenBoard does this for the others; here no board is opened.
  EndEvents();
}
BENCHMARK(CheckMiniGames)->Unit(benchmark::kMicrosecond);

}  // namespace
