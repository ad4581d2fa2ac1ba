// Fashion Week's coat and the sky of the zodiac.
#include "benchmarks/event_boards.h"
#include "game/events/fashion_week/fashion_week_module.h"
#include "game/events/zodiac/zodiac_module.h"
#include "game/items/inventory/game_prop_manager.h"

namespace {

void OpenCoat(benchmark::State& state) {
  BeginEvents(DateTime(2027, 1, 14, 9));
  OpenBoard(state, GameEntry::FashionWeekModule(), "ui/FashionWeek_InfoPop");
}
BENCHMARK(OpenCoat)->Unit(benchmark::kMillisecond);

void CloseCoat(benchmark::State& state) {  // a frame while it closes, the home behind it included
  BeginEvents(DateTime(2027, 1, 14, 9));
  GameEntry::PropManager().AddItem(PropID::FWButton, 99);
  GameEntry::FashionWeekModule().OpenEventLayer();
  RunFrames(30);
  for (auto _ : state) RunFrames(1);
  EndEvents();
}
BENCHMARK(CloseCoat)->Iterations(100)->Unit(benchmark::kMicrosecond);

void OpenSky(benchmark::State& state) {
  BeginEvents(DateTime(2027, 7, 26, 9));
  OpenBoard(state, GameEntry::ZodiacModule(), "ui/Zodiac/Zodiac_MainPopup_A");
}
BENCHMARK(OpenSky)->Unit(benchmark::kMillisecond);

}  // namespace
