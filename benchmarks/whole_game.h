// The game up to its home, without drawing, as if on a phone that has just been unlocked.
#pragma once
#include <string>

#include "engine/base/log.h"
#include "engine/device/files.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/draw/drawing.h"
#include "engine/draw/font.h"
#include "engine/draw/sprites.h"
#include "engine/loop/frame.h"
#include "engine/loop/run_options.h"
#include "engine/scene/scene.h"
#include "engine/ui/style.h"
#include "game/common/home.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/singleton.h"
#include "game/ui/panels/ui_manager.h"
#include "tests/source_folder.h"

inline void RunFrames(int count) {
  for (int i = 0; i < count; ++i) RunFrame(1.0 / 60);
}

// Clears away what an earlier start left, points the game at the given content and at a player's
// folder under /tmp, and runs frames until Home has a player. The wait is bounded: 3000 frames of
// 1/60 s are 50 s of game time, after which it goes on without one.
inline UIManager& StartWholeGame(const std::string& content = SourceFile("/build/content"),
                                 bool draws = false) {
  EndAllFrames();
  Drawing::Close();  // the one before may have drawn
  Window::Close();
  RuntimeResetter::InitOnLoad();
  EngineLog::SetFilter(LogKind::Error);
  Options().isHeadless = true;
  GameFolders().readOnly = content;
  GameFolders().persistent = GameFolders().temporary = "/tmp/bench-player";
  Style::Load(content + "/style/style.json");
  if (draws) {
    Window::Open(WindowMode::Offscreen, 720, 1280, "bench");
    Drawing::Open(content);
    Screen::SetSize({720, 1280});
  } else {
    // Drawing::Open isn't called on this path, so fonts and sprites are loaded one by one.
    Fonts::Load(content + "/fonts");
    Sprites::Load(content + "/sprites");
    Screen::SetSize({720, 1560});
  }
  Scenes::Load("Init");
  for (int i = 0; i < 3000 && !Home::Player(); ++i) RunFrame(1.0 / 60);
  // Another 120 / 60 = 2 s of game time pass before the caller gets the UIManager.
  RunFrames(120);
  return GameEntry::GetModule<UIManager>();
}
