// The debug panel's rows for the home: coming to it anew, and frames around its round buttons.
#include "engine/base/task_wait.h"
#include "engine/device/preferences.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/settings.h"
#include "game/debug/debug_layer.h"
#include "game/home/game_main_manager.h"
#include "game/home/map/menu_map_btn_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

// The frame's name is used twice, for the prefab under "debug/" and for finding the child on a
// button, so the instance has to bear the prefab's name.
static constexpr const char *frameKey = "ShowMapButtonFrame", *frame = "MapButtonDebugFrame";

// Buttons come and go: once a second each gets or loses its frame.
static Task<> FollowMapButtons() {
  for (;;) {
    // Read again in each round, so a change of the switch reaches a running loop within about a
    // second.
    const bool isOn = Preferences::GetInt(frameKey) == 1;
    for (MapButtonView* button : Scenes::FindComponents<MapButtonView>()) {
      SceneObject* own = button->Owner()->Find(frame);
      if (own && !isOn) own->Destroy();
      if (!own && isOn) Instantiate(std::string("debug/") + frame, button->Owner());
    }
    // Tested after the round and not before it, so that the last round still takes the frames
    // away.
    if (!isOn) co_return;
    co_await RealSeconds(1);
  }
}

// A button among those of the home begins its scene anew, and stays for the next one.
static bool isReloadShown = false;

// Runs whenever a loading screen closes and whenever the switch is flipped. Without the home's
// panel there is nothing to attach to, and the flag waits for the next call.
static void ShowReload(const Arguments&) {
  MenuMapBtnManager* const panel = GameEntry::GetModule<UIManager>().GetUIByType<MenuMapBtnManager>();
  if (!panel) return;
  constexpr const char* name = "ReloadButton";
  // Removed in either case: this is how switching off works, and it keeps a second button from
  // piling up when switching on.
  if (SceneObject* old = panel->Owner()->Find(name)) old->Destroy();
  if (!isReloadShown) return;
  const Ref<QzButton> button = Instantiate<QzButton>("debug/ReloadButton", panel->Owner());
  // The lookup above goes by this name, so the new instance must be given it.
  button->Owner()->name = name;
  button->onClick.Add(button.Get(), [] { GameMainManager::Instance()->ReloadMainScene(); });
}
// The first event turns the flag on and the button appears; the second turns it off, and
// ShowReload only removes.
static void SwitchReload(const Arguments& none) {
  isReloadShown = !isReloadShown;
  ShowReload(none);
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
            // Started for off as well: the task then makes a single round, which removes the
            // frames, and ends.
            FollowMapButtons().Forget();
          })});
  // The row above is there in any case, while the loop at start and the two events need the debug
  // settings.
  if (!DebugSettings::Instance().isEnabled) return;
  FollowMapButtons().Forget();
  GlobalEvent::AddEvent<&SwitchReload>("Debug_Show_Reload");
  // The scene's panel may be a new one after loading, so the button is put on again each time.
  GlobalEvent::AddEvent<&ShowReload>("LoadingScreenClosed");
})

// Rewards that fly to their counters.
static Task<> LetFly(std::vector<RewardConfig> rewards) {
  DebugLayer::Close();
  // Comes before the rewards are granted, so that the counters don't change on their own ahead of
  // the flight.
  CurrencyMenuTool::SetAutoChange(false);
  // Generated once and used for both calls, so what flies is exactly what was handed to DoReward.
  const RewardList granted =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Default, rewards);
  GameEntry::GetModule<RewardModule>().DoReward(granted);
  co_await MultiplyRewardPop::Show(granted);
}

START_UP_STEP("MenuRoleInfoView.AddDebug", [] {
  DebugLayer::Config()
      .GetTab(GameDebugTabs::Home)
      ->AddDefaultPrefabs("HUD currency")
      ->AddButtons({{"fly effect all",
                     [] {
                       LetFly({{"StylistPoint", 30},
                               {"HardCurrency", 10},
                               {"SkipAds", 5},
                               {"SoftCurrency", 5},
                               {"Booster_Dress", 5},
                               {"Booster_Coat", 5},
                               {"Booster_Shirt", 5},
                               {"Booster_Bag", 5},
                               {"Booster_Pants", 5},
                               {"Booster_Ring", 5},
                               {"Dress_TieredBoho", 1}})
                           .Forget();
                     }},
                    {"fly effect 1", [] {
                       LetFly(
                           {{"HardCurrency", 10}, {"SoftCurrency", 5}, {"SkipAds", 5}, {"Booster_Pants", 5}})
                           .Forget();
                     }}});
})

START_UP_STEP("GameDebugSceneTab.Add", [] {
  // Added to the shared description itself and not to a tab, so the row stands on the main page.
  DebugLayer::Config().AddDefaultPrefabs("Scene Switch")->AddButton("Main Scene", [] {
    // Without a home there is nothing to reload, and the press only closes the panel.
    if (GameMainManager* home = GameMainManager::Instance()) home->ReloadMainScene();
    DebugLayer::Close();
  });
})
