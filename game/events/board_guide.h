// BoardGuide: how the guide to the board of an event begins. The hand leads there from the popup that announces the event, and
// the guide stays on the board; when that closes, it comes again another time.
//
//   static constexpr BoardGuide<MazeInfoPop> way{"Maze_PreviewPopup/goBtn"};
#pragma once
#include <functional>

#include "engine/base/clock.h"
#include "engine/base/task_wait.h"
#include "game/core/start/game_entry.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/step_reports.h"
#include "game/ui/panels/ui_manager.h"

template <class Panel>
struct BoardGuide {
  const char* go;  // the button that opens the board

  static Panel* Board() {  // null also while it comes or closes
    auto* const board = GameEntry::GetModule<UIManager>().GetUIByType<Panel>();
    return board && board->isShowEnd() && !board->InHide() ? board : nullptr;
  }
  bool IsDue() const { return FTUEUI::FindThing(go) || Board(); }

  Task<> Begin(FTUEUI& screen, std::function<void()> onGo = {}) const {
    constexpr double longest = 15;  // seconds, until the board stands there
    if (FTUEUI::FindThing(go)) {
      co_await screen.Point(go);
      if (onGo) onGo();
      const double end = FrameClock::Current().time + longest;
      co_await Until([&] { return Board() || screen.IsDying() || FrameClock::Current().time > end; });
    }
    screen.StayOn(Board() ? Board()->Owner() : nullptr);
  }
};
