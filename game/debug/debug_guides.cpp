// The debug panel's row for guides: a new player who knows the game already.
#include "game/common/mission/first_play.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/tutorial/ftue_module.h"

START_UP_STEP("GameDebugFTUE.AddConfig", [] {
  DebugLayer::Config().GetTab(GameDebugTabs::FTUE)->AddDefaultPrefabs("Guides")->AddButton("Skip FTUE", [] {
    GameEntry::FtueModule().Skip();
    FinishFirstPlay();
    DebugLayer::Close();
  });
})
