// Missions, levels and the buttons of the home.
#include <benchmark/benchmark.h>

#include "benchmarks/large_game.h"
#include "engine/loop/frame.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/scroll_view.h"
#include "game/common/dialogue/game_dialog_module.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/map_button_config.h"
#include "game/home/map/menu_map_btn_manager.h"
#include "game/missions/clients/client_manager.h"
#include "game/missions/level/stylist_xp_panel.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_play.h"
#include "game/ui/panels/ui_manager.h"

// Loads the missions, clients and dialogue again in a running game. The clients are shut down
// before the missions are loaded and come back after them, so they never work on a list that is
// being replaced.
static void StartMissions(benchmark::State& state) {
  StartLargeGame();
  for (auto _ : state) {
    GameEntry::GetModule<ClientManager>().Shutdown();
    GameEntry::GetModule<MissionManager>().InitModule();
    GameEntry::GetModule<ClientManager>().InitModule();
    GameEntry::GetModule<GameDialogModule>().InitModule();
  }
  state.counters["missions"] = double(GameEntry::GetModule<MissionManager>().Missions().size());
}
BENCHMARK(StartMissions)->Unit(benchmark::kMicrosecond);  // under 10 ms

static void DragLevels(benchmark::State& state) {
  StartLargeGame();
  const Ref<StylistXpPanel> panel =
      GameEntry::GetModule<UIManager>().OpenUI<StylistXpPanel>("ui/StylistXpPanel").Result();
  // A second of the game, for the panel to finish opening before it is dragged.
  for (int i = 0; i < 60; ++i) RunFrame(1.0 / 60);
  ScrollView& scroll = *panel->list->Owner()->Get<ScrollView>();
  float place = 1;
  for (auto _ : state) {
    // Goes from the top, 1, to the bottom in steps of a hundredth and then jumps back up, so about
    // a hundred frames make one sweep through the list.
    place = place < 0.01f ? 1 : place - 0.01f;
    scroll.SetVerticalPosition(place);
    RunFrame(1.0 / 60);
  }
  // The large game is shared, so the panel must not stay open for the next benchmark.
  GameEntry::GetModule<UIManager>().CloseUIWithoutPlayHide(panel.Get());
  RunFrame(1.0 / 60);
}
BENCHMARK(DragLevels)->Unit(benchmark::kMicrosecond);  // under 0.1 ms more than HomeFrame

// From "accept" until the client comes in: what the machine works, and the seconds of the game that go by.
static void MeetClient(benchmark::State& state) {
  StartLargeGame();
  int frames = 0;
  for (auto _ : state) {
    PlayMission("0001").Forget();
    // Ends only when the stage looks at the client's place. Stage::Current is read before the
    // first frame, so PlayMission must have set up a stage by the time it returns.
    for (; Stage::Current()->LooksAt() != "dialog_right1"; ++frames) RunFrame(1.0 / 60);
  }
  // Time of the game, not of the machine: 30 frames count as 500 ms, however fast they were worked
  // out.
  state.counters["game_ms"] = double(frames) * 1000 / 60;
}
// One round only, as nothing brings the player home again for a second.
BENCHMARK(MeetClient)->Unit(benchmark::kMillisecond)->Iterations(1);  // both together under 700 ms

// Eight buttons beside her, as on the busiest days.
static bool areOut = false;
// Registered before main and for the whole program, so each door asks areOut and stays shut until
// a benchmark here sets it.
static const bool areRegistered = [] {
  for (const char* name :
       {"SevenDay", "DailyQuest", "Challenge", "Contest", "Maze", "PiggyBank", "Festival", "Zodiac"})
    HomeDoors::Register({.name = name, .isOn = [] { return areOut; }, .go = [] {}});
  return true;
}();

static void ShowMapButtons(benchmark::State& state) {
  StartLargeGame();
  MenuMapBtnManager& buttons = *GameEntry::GetModule<UIManager>().GetUIByType<MenuMapBtnManager>();
  for (auto _ : state) {
    areOut = true;
    buttons.Show();
    state.PauseTiming();
    // Show is called after each change of areOut, so that every timed call starts from a home
    // without these buttons.
    areOut = false;
    buttons.Show();
    for (int i = 0; i < 60; ++i) RunFrame(1.0 / 60);
    state.ResumeTiming();
  }
}
// Each round also has sixty frames that aren't timed, 1,200 in all, so the number of rounds is
// fixed.
BENCHMARK(ShowMapButtons)->Unit(benchmark::kMicrosecond)->Iterations(20);  // under 1 ms

static void FullHomeFrame(benchmark::State& state) {
  StartLargeGame();
  areOut = true;
  GameEntry::GetModule<UIManager>().GetUIByType<MenuMapBtnManager>()->Show();
  for (auto _ : state) RunFrame(1.0 / 60);
  // Takes the buttons away again, or they would add to the frames of whatever runs next in the
  // shared game.
  areOut = false;
  GameEntry::GetModule<UIManager>().GetUIByType<MenuMapBtnManager>()->Show();
}
BENCHMARK(FullHomeFrame)->Unit(benchmark::kMicrosecond);  // under 0.2 ms
