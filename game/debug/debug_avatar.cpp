// The debug panel's rows for the player's own character.
#include "engine/scene/scene.h"
#include "game/avatar/own_look.h"
#include "game/common/choose_yourself.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"

// Searches the loaded scenes at every call and keeps no pointer, since the component goes away
// with its scene. Null when there is none.
static OwnLook* TheOwnLook() {
  const std::vector<OwnLook*> all = Scenes::FindComponents<OwnLook>();
  return all.empty() ? nullptr : all.front();
}

START_UP_STEP("OwnLook.AddDebug", [] {
  DebugLayer2PrefabsData* rows =
      DebugLayer::Config().GetTab(GameDebugTabs::Home)->AddDefaultPrefabs("Avatar Customization");
  rows->AddToggle({MakeRef<DebugLayerToggleData>(
      "Debug Enabled", [] { return TheOwnLook() && TheOwnLook()->isAlwaysOpen; },
      [](bool isOn) {
        // Without a character in the scene the press changes nothing, and the switch goes on
        // reading as off.
        if (OwnLook* look = TheOwnLook()) look->isAlwaysOpen = isOn;
      })});
  rows->AddButton("Choose yourself", [] {
    // The panel closes before the choice starts; the press doesn't wait for the choice to end.
    DebugLayer::Close();
    ChooseYourself().Forget();
  });
})
