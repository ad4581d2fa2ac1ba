// The boards of mini-games and festivals: opened after their first time, until all of them stands there.
#include <benchmark/benchmark.h>

#include "benchmarks/whole_game.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/decoration/room_deco_module.h"
#include "game/events/festival/festival_module.h"
#include "game/events/game_event_manager.h"
#include "game/events/maze/maze_module.h"
#include "game/events/sorting/sorting_module.h"
#include "game/events/treasure/hidden_module.h"
#include "game/items/rewards/stylist_points.h"

namespace {

DateTime now;

// Level 10, at a time when this event runs. The first maze has no date.
void Begin(DateTime time, int lastMaze) {
  StartWholeGame();
  now = time;
  DateTime::SetSource([] { return now; });
  GameEntry::MazeModule().ResetForDebugging(lastMaze);
  while (GameEntry::StylistXpControl().Level() < 10) AddStylistPoints(1000);
  GameEntry::GameEventManager().CheckGenerateEvent();
}

void End() {
  EndAllFrames();
  DateTime::SetSource(nullptr);
}

void OpenBoard(benchmark::State& state, CurrencyEventModule& event, const char* path) {
  constexpr int frames = 14;  // in which its rows come
  UIManager& panels = GameEntry::UIManager();
  const auto close = [&] {
    if (UIPanel* board = panels.GetUI(path)) panels.CloseUIWithoutPlayHide(board);
    RunFrames(2);
  };
  event.OpenEventLayer();
  RunFrames(frames);
  close();
  for (auto _ : state) {
    event.OpenEventLayer();
    RunFrames(frames);
    state.PauseTiming();
    close();
    state.ResumeTiming();
  }
  End();
}

void OpenMaze(benchmark::State& state) {
  Begin(DateTime(2026, 3, 1, 9), 0);
  OpenBoard(state, GameEntry::MazeModule(), "ui/MazeInfoPop");
}
BENCHMARK(OpenMaze)->Unit(benchmark::kMillisecond);

void OpenTreasure(benchmark::State& state) {
  Begin(DateTime(2027, 1, 21, 9), 2);
  OpenBoard(state, GameEntry::HiddenModule(), "ui/HiddenMainPop");
}
BENCHMARK(OpenTreasure)->Unit(benchmark::kMillisecond);

void OpenSortingTable(benchmark::State& state) {
  Begin(DateTime(2027, 2, 18, 9), 2);
  OpenBoard(state, GameEntry::SortingModule(), "ui/SortingMainPop");
}
BENCHMARK(OpenSortingTable)->Unit(benchmark::kMillisecond);

const DateTime sugarFair(2027, 2, 25, 9);

void OpenFestival(benchmark::State& state) {
  Begin(sugarFair, 2);
  OpenBoard(state, GameEntry::FestivalModule(), "ui/Festival/Festival_CardFlipLayer_B");
}
BENCHMARK(OpenFestival)->Unit(benchmark::kMillisecond);

void AskForFestivalSale(benchmark::State& state) {  // as each piece in a list of furniture does
  Begin(sugarFair, 2);
  for (const char* guide : {DecoGuideName::Opening, DecoGuideName::FirstKeys, DecoGuideName::FirstPiece})
    RoomDecoSaveData::SetPlayed(guide);
  if (FestivalSale::Current().coin.empty()) state.SkipWithError("nothing is on sale");
  for (auto _ : state) benchmark::DoNotOptimize(FestivalSale::Current());
  End();
}
BENCHMARK(AskForFestivalSale);

void CheckMiniGames(benchmark::State& state) {  // with each return home
  Begin(DateTime(2027, 1, 21, 9), 2);
  CurrencyEventModule* const events[] = {&GameEntry::MazeModule(), &GameEntry::HiddenModule(),
                                         &GameEntry::SortingModule()};
  for (auto _ : state)
    for (CurrencyEventModule* event : events) benchmark::DoNotOptimize(event->CheckGenerateEvent());
  End();
}
BENCHMARK(CheckMiniGames)->Unit(benchmark::kMicrosecond);

}  // namespace
