// A player of level 10 at a time when some event runs, and that event's board.
#pragma once
#include <benchmark/benchmark.h>

#include "benchmarks/whole_game.h"
#include "engine/base/background.h"
#include "engine/device/preferences.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/events/game_event_manager.h"
#include "game/events/maze/maze_module.h"
#include "game/items/rewards/stylist_points.h"
#include "tests/source_folder.h"

inline DateTime eventTime;

inline void BeginEvents(DateTime time, int lastMaze = 2, bool draws = false) {  // the first maze has no date
  EndAllFrames();
  Files::DeleteFolder("/tmp/bench-player");  // for whom another time may have been
  Preferences::Forget();
  StartWholeGame(SourceFile("/build/content"), draws);
  SetBackgroundImmediate(false);  // pictures are unpacked beside the frame, as in a game that draws
  // She reached her level long before, so that the first runs of other events are over.
  eventTime = lastMaze > 0 ? time.AddDays(-30) : time;
  DateTime::SetSource([] { return eventTime; });
  GameEntry::GetModule<MazeModule>().ResetForDebugging(lastMaze);
  while (GameEntry::GetModule<StylistXpControl>().Level() < 10) AddStylistPoints(1000);
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  eventTime = time;
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
}

inline void EndEvents() {
  EndAllFrames();
  DateTime::SetSource(nullptr);
}

// Opened after its first time, until all of it stands there.
inline void OpenBoard(benchmark::State& state, CurrencyEventModule& event, const char* path) {
  constexpr int frames = 14;  // in which its rows come
  UIManager& panels = GameEntry::GetModule<UIManager>();
  const auto close = [&] {
    if (UIPanel* board = panels.GetUI(path)) panels.CloseUIWithoutPlayHide(board);
    RunFrames(2);
  };
  event.OpenEventLayer();
  RunFrames(frames);
  if (!panels.GetUI(path)) state.SkipWithError("it isn't on");
  close();
  for (auto _ : state) {
    event.OpenEventLayer();
    RunFrames(frames);
    state.PauseTiming();
    close();
    state.ResumeTiming();
  }
  EndEvents();
}
