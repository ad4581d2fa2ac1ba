// What guides cost while a new player plays: all of them are asked, and one may have its hand on the screen.
#include <benchmark/benchmark.h>

#include "benchmarks/whole_game.h"
#include "engine/base/date_time.h"
#include "engine/device/preferences.h"
#include "engine/loop/drive.h"
#include "game/common/guides.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/tutorial/ftue_ui.h"
#include "game/tutorial/guide_list.h"

// A player who begins on a day without a festival, whatever day it is.
static UIManager& StartNewPlayer() {
  EndAllFrames();
  Files::DeleteFolder("/tmp/bench-player");
  Preferences::Forget();
  DateTime::SetSource([] { return DateTime(2026, 3, 1, 9); });
  return StartWholeGame();
}

static void End() {
  Options().isGuided = false;
  EndAllFrames();
  DateTime::SetSource(nullptr);
}

// The later guides wait for their missions, and a hand points at the menu.
static void ShowHand() {
  UIManager& panels = StartNewPlayer();
  for (int popups = 0; popups < 8; ++popups) {  // that the day has brought
    RunFrames(60);
    for (UIPanel* popup : panels.GetUIByLayer("PopupLayer")) panels.CloseUIWithoutPlayHide(popup);
  }
  const Ref<FTUEUI> screen = panels.OpenUI<FTUEUI>("ui/FTUEUI").Result();
  for (const GuideEntry& guide : GuideEntry::All())
    if (guide.isOfFirstDays)
      GameEntry::GetModule<StorageManager>().Edit().NewFtueSaveData->_completedFtues.emplace_back(guide.key);
  Options().isGuided = true;
  screen->Point("MenuView/Mission").Forget();
  RunFrames(120);
}

static void TellGuides(benchmark::State& state) {
  ShowHand();
  for (auto _ : state) FTUETrigger::Dispatch(EFtueTriggerType::OnDressUpNextButtonClicked);
  End();
}
BENCHMARK(TellGuides)->Unit(benchmark::kMicrosecond);  // under 5 µs

// hand:1 less hand:0 is what the guides take.
static void GuideFrame(benchmark::State& state) {
  if (state.range(0) != 0)
    ShowHand();
  else
    StartNewPlayer();
  const bool isPointing = Drive::FindVisible("FTUEUI/hand") != nullptr;
  if (isPointing != (state.range(0) != 0)) state.SkipWithError("the hand isn't as it should be");
  for (auto _ : state) RunFrame(1.0 / 60);
  End();
}
BENCHMARK(GuideFrame)->ArgName("hand")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);  // under 20 µs more

static void OpenGuide(benchmark::State& state) {
  UIManager& panels = StartWholeGame();
  for (auto _ : state) {
    panels.OpenUI("ui/FTUEUI").Forget();
    state.PauseTiming();
    panels.CloseUIWithoutPlayHide(panels.GetUIByType<FTUEUI>());
    RunFrames(2);
    state.ResumeTiming();
  }
  EndAllFrames();
}
BENCHMARK(OpenGuide)->Unit(benchmark::kMillisecond);  // under 3 ms
