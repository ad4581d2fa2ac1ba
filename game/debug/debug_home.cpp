// The debug panel's rows for the home: coming to it anew, and frames around its round buttons.
#include "engine/base/task_wait.h"
#include "engine/device/preferences.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/settings.h"
#include "game/debug/debug_layer.h"
#include "game/home/map/map_button_view.h"
#include "game/home/scene_switch_control.h"
#include "game/ui/panels/ui_manager.h"

static constexpr const char *frameKey = "ShowMapButtonFrame", *frame = "MapButtonDebugFrame";

// Buttons come and go: once a second each gets or loses its frame.
static Task<> FollowMapButtons() {
  for (;;) {
    const bool isOn = Preferences::GetInt(frameKey) == 1;
    for (MapButtonView* button : Scenes::FindComponents<MapButtonView>()) {
      SceneObject* own = button->Owner()->Find(frame);
      if (own && !isOn) own->Destroy();
      if (!own && isOn) Instantiate(std::string("debug/") + frame, button->Owner());
    }
    if (!isOn) co_return;
    co_await RealSeconds(1);
  }
}

START_UP_STEP("MenuMapBtnConfig.AddMapButtonDebug", [] {
  DebugLayer::Config()
      .GetTab(GameDebugTabs::Home)
      ->AddDefaultPrefabs("Map Button")
      ->AddToggle({MakeRef<DebugLayerToggleData>(
          "Show Frame", [] { return Preferences::GetInt(frameKey) == 1; },
          [](bool isOn) {
            Preferences::SetInt(frameKey, isOn);
            Preferences::Save();
            FollowMapButtons().Forget();
          })});
  if (DebugSettings::Instance().isEnabled) FollowMapButtons().Forget();
})

START_UP_STEP("GameDebugSceneTab.Add", [] {
  DebugLayer::Config().AddDefaultPrefabs("Scene Switch")->AddButton("Main Scene", [] {
    GameEntry::UIManager().CloseWhenJumpScene();
    SceneSwitchControl::SwitchTo("Main").Forget();
    DebugLayer::Close();
  });
})
