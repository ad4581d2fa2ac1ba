// The debug panel's rows for guides: a new player who knows the game already, and what guides say.
#include "game/common/mission/first_play.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/tutorial/ftue_module.h"
#include "game/tutorial/ftue_ui.h"
#include "game/ui/panels/ui_manager.h"

static Task<> Say(std::vector<std::string> lines) {
  DebugLayer::Close();
  const Ref<FTUEUI> screen = co_await GameEntry::UIManager().OpenUI<FTUEUI>("ui/FTUEUI");
  if (!screen) co_return;
  for (const std::string& line : lines) co_await screen->Say(line);
  screen->ClosePanel();
}

START_UP_STEP("GameDebugFTUE.AddConfig", [] {
  DebugLayerConfig& page = *DebugLayer::Config().GetTab(GameDebugTabs::FTUE);
  page.AddDefaultPrefabs("")->AddButton("Skip FTUE", [] {
    GameEntry::FtueModule().Skip();
    FinishFirstPlay();
    DebugLayer::Close();
  });
  DebugLayer2PrefabsData* words = page.AddDefaultPrefabs("dialog tip");
  words->AddButton("group", [] { Say({"txt_Dialog_FTUE_001", "txt_Dialog_FTUE_002"}).Forget(); });
  for (const char* label : {"1", "2", "3"})
    words->AddButton(label, [] { Say({"txt_Dialog_FTUE_001"}).Forget(); });
})
