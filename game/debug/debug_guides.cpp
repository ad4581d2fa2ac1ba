// The debug panel's tab for guides: a new player who knows the game already, what guides say, the moments at which they begin,
// and what a game goes back to that dies later.
#include "game/common/mission/first_play.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/home/scene_switch_control.h"
#include "game/tutorial/checkpoints.h"
#include "game/tutorial/ftue_module.h"
#include "game/tutorial/ftue_ui.h"
#include "game/tutorial/guide_list.h"
#include "game/ui/panels/ui_manager.h"

// Takes the lines by value: the coroutine goes on after the caller's temporary list is gone, and a
// reference would then dangle. The panel closes first, to leave the screen to the dialog.
static Task<> Say(std::vector<std::string> lines) {
  DebugLayer::Close();
  const Ref<FTUEUI> screen = co_await GameEntry::GetModule<UIManager>().OpenUI<FTUEUI>("ui/FTUEUI");
  if (!screen) co_return;
  // Each line is waited for, so the next begins only when the one before is done.
  for (const std::string& line : lines) co_await screen->Say(line);
  screen->ClosePanel();
}

static void Jump(const std::string& checkpoint) {
  // The game quits only when the checkpoint was loaded; otherwise it simply goes on.
  if (Checkpoints::Load(checkpoint)) GameEntry::Quit();
}

static void KeepCopy(const std::string& guide, bool isKept) {
  if (isKept)
    Checkpoints::keptCopies.insert(guide);
  else
    Checkpoints::keptCopies.erase(guide);
}

START_UP_STEP("GameDebugFTUE.AddConfig", [] {
  DebugLayerConfig& page = *DebugLayer::Config().GetTab(GameDebugTabs::FTUE);
  page.AddDefaultPrefabs("")->AddButton("Skip FTUE", [] {
    // Guides and first play are both marked as done before the scene switch, so that the main
    // scene starts with neither pending.
    GameEntry::GetModule<FTUEModule>().Skip();
    FinishFirstPlay();
    DebugLayer::Close();
    GameEntry::GetModule<UIManager>().CloseWhenJumpScene();
    SceneSwitchControl::SwitchTo("Main").Forget();
  });
  DebugLayer2PrefabsData* words = page.AddDefaultPrefabs("dialog tip");
  words->AddButton("group", [] { Say({"txt_Dialog_FTUE_001", "txt_Dialog_FTUE_002"}).Forget(); });
  for (const char* label : {"1", "2", "3"})
    words->AddButton(label, [] { Say({"txt_Dialog_FTUE_001"}).Forget(); });

  DebugLayer2PrefabsData* jumps = page.AddDefaultPrefabs("Jump FTUE");
  for (const std::string& key : Checkpoints::Keys()) jumps->AddButton(key, [key] { Jump(key); });

  std::vector<Ref<DebugLayerToggleData>> copies;
  for (const GuideEntry& guide : GuideEntry::All()) {
    // Only guides marked as all-or-nothing get a switch here.
    if (!guide.isAllOrNothing) continue;
    const std::string key(guide.key);
    // The switch shows the opposite of the set: on means that the key is absent from keptCopies.
    // Turning it off therefore calls KeepCopy(key, true), which inserts the key, and turning it on
    // erases it.
    copies.push_back(MakeRef<DebugLayerToggleData>(
        key, [key] { return !Checkpoints::keptCopies.contains(key); },
        [key](bool isOn) { KeepCopy(key, !isOn); }));
  }
  page.AddDefaultPrefabs("Storage Enable Save")->AddToggle(copies);
})
