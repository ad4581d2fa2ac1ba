// Fashion Week's coat, the sky of the zodiac, and the fortune wheel.
#include "benchmarks/event_boards.h"
#include "game/events/fashion_week/fashion_week_module.h"
#include "game/events/fortune_wheel/fortune_wheel_module.h"
#include "game/events/zodiac/zodiac_module.h"
#include "game/items/inventory/game_prop_manager.h"

namespace {

// Starts a game on a fixed date and then times the opening of an event's board, single frames with
// a board on the screen, or single calls into an event's module. The two opening benchmarks leave
// their loop to OpenBoard, while the others loop for themselves and finish with EndEvents.
void OpenCoat(benchmark::State& state) {
  BeginEvents(DateTime(2027, 1, 14, 9));
  OpenBoard(state, GameEntry::GetModule<FashionWeekModule>(), "ui/FashionWeek_InfoPop");
}
BENCHMARK(OpenCoat)->Unit(benchmark::kMillisecond);

void CloseCoat(benchmark::State& state) {  // a frame while it closes, the home behind it included
  BeginEvents(DateTime(2027, 1, 14, 9));
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::FWButton, 99);
  GameEntry::GetModule<FashionWeekModule>().OpenEventLayer();
  // Thirty untimed frames let the opening pass before single frames are measured.
  RunFrames(30);
  for (auto _ : state) RunFrames(1);
  EndEvents();
}
BENCHMARK(CloseCoat)->Iterations(100)->Unit(benchmark::kMicrosecond);

void OpenSky(benchmark::State& state) {
  BeginEvents(DateTime(2027, 7, 26, 9));
  OpenBoard(state, GameEntry::GetModule<ZodiacModule>(), "ui/Zodiac/Zodiac_MainPopup_A");
}
BENCHMARK(OpenSky)->Unit(benchmark::kMillisecond);

// One date for the three benchmarks below, so that their figures belong to the same set of events.
const DateTime wheelAndZodiac(2027, 1, 29, 9);

void GainZodiacCoins(benchmark::State& state) {  // with both events running
  BeginEvents(wheelAndZodiac);
  // The coins are not taken away again, so the balance grows by one with each pass.
  for (auto _ : state)
    GameEntry::GetModule<GamePropManager>().AddItem(GameEntry::GetModule<ZodiacModule>().Currency(), 1);
  EndEvents();
}
BENCHMARK(GainZodiacCoins)->Unit(benchmark::kMicrosecond);

void CheckWheel(benchmark::State& state) {  // with each return home
  BeginEvents(wheelAndZodiac);
  for (auto _ : state)
    benchmark::DoNotOptimize(GameEntry::GetModule<FortuneWheelModule>().CheckGenerateEvent());
  EndEvents();
}
BENCHMARK(CheckWheel)->Unit(benchmark::kMicrosecond);

void DrawTurningWheel(benchmark::State& state) {  // all that stands behind it included
  BeginEvents(wheelAndZodiac, 2, true);
  FortuneWheelModule& wheel = GameEntry::GetModule<FortuneWheelModule>();
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::FortuneWheelCoin, 10);
  wheel.Edit().tutorialComplete = true;
  wheel.OpenWheelPopup(true);  // it turns at once
  // Together with the 120 timed iterations the wheel is watched for 180 frames, so more iterations
  // would need a turn that lasts longer.
  RunFrames(60);
  for (auto _ : state) RunFrames(1);
  EndEvents();
}
// The processor time counts all threads of the process, and wall time is what the result goes by.
BENCHMARK(DrawTurningWheel)
    ->Iterations(120)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

}  // namespace
