// Photo shoots: a day of What I wear today begins, its line hangs there, and one of her photos is taken.
#include <benchmark/benchmark.h>

#include "benchmarks/whole_game.h"
#include "game/characters/role/role_portrait.h"
#include "game/events/game_event_manager.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "tests/source_folder.h"

namespace {

void BeginDay(benchmark::State& state) {
  StartWholeGame();
  for (auto _ : state) GameEntry::GetModule<ZurizadaModule>().OpenForDebugging(0);
}
BENCHMARK(BeginDay)->Unit(benchmark::kMillisecond);  // under 5

void FrameOfDay(benchmark::State& state) {
  StartWholeGame();
  GameEntry::GetModule<ZurizadaModule>().OpenForDebugging(0);
  GameEntry::GetModule<GameEventManager>().OpenEventExpend(
      GameEntry::GetModule<ZurizadaModule>().Current()->eventId());
  RunFrames(120);
  for (auto _ : state) RunFrames(1);
}
BENCHMARK(FrameOfDay)->Unit(benchmark::kMicrosecond);  // under 100

void TakePhoto(benchmark::State& state) {
  StartWholeGame(SourceFile("/build/content"), true);
  for (auto _ : state)
    benchmark::DoNotOptimize(DrawPortrait(*Home::Player(), {.half = 0.93f, .width = 960, .height = 720}));
}
BENCHMARK(TakePhoto)->Unit(benchmark::kMillisecond)->Iterations(20);  // under 40

}  // namespace
