/*
 * Sets up debugging at the start and fills the debug panel. InitModule creates the counters, the
 * console and the panel's entrance only if debugging is on; the rows are added in either case,
 * first the system rows and then the pages other areas have registered as named steps. The rows
 * hold actions that read and change live state when used, some of them through this module, so
 * Shutdown drops them.
 */
#include "game/debug/game_debug_module.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "engine/loop/application.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "game/assets/game/game_asset_settings.h"
#include "game/common/home.h"
#include "game/common/level/stylist_xp_config.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/mission/first_play.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/log/console_display.h"
#include "game/core/log/frame_rate_view.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/unowned.h"
#include "game/debug/debug_layer.h"
#include "game/debug/debug_open_button.h"
#include "game/debug/game_error_log_tool.h"
#include "game/home/game_main_manager.h"
#include "game/items/rewards/stylist_points.h"
#include "game/shop/offers/store_sale.h"
#include "game/tutorial/ftue_module.h"
#include "game/ui/panels/ui_inspector.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(GameDebugSetting)
GAME_MODULE(GameDebugModule)

// Other areas register these as steps. The order is that of the rows and tabs.
static constexpr const char* pages[] = {"GroupDownloadManager.AddDebug",
                                        "DebugDataMigration.AddDebugLayer",
                                        "DemoDebugLayer.Add",
                                        "DebugStylist.Add",
                                        "GameDebugDressup.AddConfig",
                                        "GameSoundManager.AddDebug",
                                        "GameDebugRemoteConfig.AddConfig",
                                        "GameDebugSceneTab.Add",
                                        "DebugMultilingual.AddDebug",
                                        "RvStrategyModule.AddDebug",
                                        "HomeRvUnit.AddDebug",
                                        "IconRenderControl.AddDebug",
                                        "MeshIndicesOrderBaker.AddDebug",
                                        "DeviceDebugLayer.Add",
                                        "OwnLook.AddDebug",
                                        "MissionDebugData.AddDebug",
                                        "DebugPlayers.Add",
                                        "ChallengeManager.AddOOTDDebug",
                                        "ContestModule.AddDebug",
                                        "GameDebugFTUE.AddConfig",
                                        "Shop.AddDebugLayer",
                                        "ProgressShopTest.AddDebugLayer",
                                        "PiggyBankDebugLayer.AddDebug",
                                        "WardrobeDebugLayer.AddDebug",
                                        "ClothExtraManager.AddDebug",
                                        "ScoreManager.DebugScore",
                                        "VersionInfoModule.AddDebug",
                                        "GameABTestDebug.AddDebugLayer",
                                        "GameServiceManager.AddDebug",
                                        "GameEventManager.AddDateDebug",
                                        "SevenDayModule.AddDebug",
                                        "DailyActivityControl.AddDebug",
                                        "DailyQuestModule.AddDebug",
                                        "EngagementDebug.Add",
                                        "MiniGames.AddDebug",
                                        "SystemNotificationModule.AddDebug",
                                        "TransparencyCapture.AddDebug",
                                        "MenuRoleInfoView.AddDebug",
                                        "CollectionUnlockPopDebugLayer.AddDebug",
                                        "CollectionOffers.AddDebug",
                                        "DecoDebugUnit.AddDebugPanel",
                                        "TopStylist.AddDebug",
                                        "FestivalDebug.AddDebug"};

// Collects the pages for which no step is registered, such as a name misspelt here or changed
// where it is registered. The names must match exactly, as they are the only link between the two
// places.
static Unowned::Names WithoutOwner() {
  Unowned::Names names;
  for (const char* page : pages)
    if (!GameEntry::HasStep(page)) names.emplace_back(page);
  return names;
}
// The variable exists only so that the registration runs before main. The function is handed over
// and not called here, because steps in other source files may not be registered yet at this
// point.
static const bool isAsked = Registry<Unowned>::Add({"debug pages", &WithoutOwner});

bool GameDebugModule::DebugEnable() { return DebugSettings::Instance().isEnabled; }

void GameDebugModule::InitModule() {
  if (DebugEnable()) {
    const Ref<SceneObject> counters = SceneObject::Create("FPS");
    // The counters and the console share this object, so both go on through a change of scene.
    counters->SurviveSceneChanges();
    counters->Add<EFPS>();
    console_ = counters->Add<ConsoleDisplay>();
    // The console starts switched off, and the "sole" toggle turns it on. When debugging is off,
    // console_ stays null, which is why that toggle checks it.
    console_->SetEnabled(false);
    // Without a UI root there is nothing to hang the entrance on, so it and the progress list are
    // left out.
    if (const UIInspector* root = GameEntry::GetModule<UIManager>().UIRoot()) {
      Instantiate("debug/DebugEntrance", root->Owner());
      if (GameAssetLogicDebugSettings::ShowProgressUI())
        Instantiate("asset_system/ui_progress", root->Owner());
    }
  }
  // Comes before the pages so that the system rows stand ahead of theirs.
  AddSystemRows();
  for (const char* page : pages) GameEntry::RunStep(page);
}

void GameDebugModule::Shutdown() {
  GameErrorLogTool::Shutdown();
  // The "sole" toggle captures this module, so the configuration must not outlive it.
  DebugLayer::ForgetConfig();
}

template <class T, class Action>
static void ForAll(Action action) {
  for (T* component : Scenes::FindComponents<T>()) action(*component);
}

// A player who knows the game: no guides, and all is open that opens up to this level.
static Task<> GoToLevel21() {
  DebugLayer::Close();
  {
    // The lock lives in the coroutine's frame and so holds through the wait below. The inner
    // braces end it before the scene is reloaded.
    const TouchLock lock("Debug_Up to 21");
    GameEntry::GetModule<FTUEModule>().Skip();
    FinishFirstPlay();
    // Adds only the difference: if level 21 took 5000 points and the player had 1200, it would be
    // 3800. A player already beyond that gets a negative number here and keeps the points as they
    // are.
    if (const int missing = StylistLevels::XpOf(21) - GameEntry::GetModule<StylistXpControl>().GetXP();
        missing > 0)
      AddStylistPoints(missing);
    // Called after the points are added, so that it covers them too.
    GameEntry::GetModule<StylistXpControl>().MarkShown();
    StoreSaleSaveData& sale = *GameEntry::GetModule<StorageManager>().Edit().storeSaleSaveData;
    // Puts the start of the sale five days into the past, stored as ticks.
    sale.startDate = (GameGlobalUtil::Now() - TimeSpan::FromDays(5)).ticks;
    sale.lastPlayedIndex = 1;
    sale.IsFlyed = true;
    co_await RealSeconds(0.5);
  }
  // There may be no home at this moment; the changes above are made all the same, only the reload
  // is left out.
  if (GameMainManager* home = GameMainManager::Instance()) home->ReloadMainScene();
}

void GameDebugModule::AddSystemRows() {
  DebugLayerConfig& main = DebugLayer::Config();
  DebugLayer2PrefabsData* system = main.AddDefaultPrefabs("System");
  system->AddButtons({{"Reset",
                       [] {
                         // Preferences and save are wiped together, and then the game quits, so
                         // that modules which have already read the old values do not run on with
                         // them.
                         Preferences::DeleteAll();
                         GameEntry::GetModule<StorageManager>().Reset();
                         GameEntry::Quit();
                       }},
                      {"Reload Scene",
                       [] {
                         // Does nothing where there is no home; the panel closes either way.
                         if (GameMainManager* home = GameMainManager::Instance()) home->ReloadMainScene();
                         DebugLayer::Close();
                       }},
                      {"Show Reload", [] { GlobalEvent::DispatchEvent("Debug_Show_Reload"); }},
                      {"Up to 21", [] { GoToLevel21().Forget(); }},
                      {"Gallery", [] {
                         GameEntry::GetModule<UIManager>().OpenUI("ui/Gallery").Forget();
                         DebugLayer::Close();
                       }}});
  system->AddToggle({MakeRef<DebugLayerToggleData>(
                         "show debug entrance", [] { return DebugRootVisible; },
                         [](bool isOn) {
                           // The flag is what the toggle shows, so it is right even if no canvas
                           // is there. The canvases that exist have to be told one by one as well.
                           DebugRootVisible = isOn;
                           ForAll<DebugLayerCanvas>(
                               [isOn](DebugLayerCanvas& canvas) { canvas.SetVisible(isOn); });
                         }),
                     MakeRef<DebugLayerToggleData>(
                         "show fps", [] { return FPSVisible; },
                         [](bool isOn) {
                           // Same pattern as above: the flag keeps the choice, and the loop
                           // applies it to the counters already running.
                           FPSVisible = isOn;
                           ForAll<EFPS>([isOn](EFPS& counter) { counter.SetEnabled(isOn); });
                         }),
                     MakeRef<DebugLayerToggleData>(
                         "sole", [this] { return console_ && console_->IsEnabled(); },
                         [this](bool isOn) {
                           // Does nothing while there is no console, and the toggle then goes on
                           // showing off.
                           if (console_) console_->SetEnabled(isOn);
                         })});

  // The slider works with floats and the frame rate is whole, so the cast drops the fraction: 59.9
  // becomes 59. The displayed value is read back from the application.
  const auto frames = MakeRef<DebugLayerSliderData>(
      "Target Frame", [] { return static_cast<float>(Application::TargetFrameRate()); },
      [](float value) { Application::SetTargetFrameRate(static_cast<int>(value)); });
  frames->range = {30, 90};
  main.AddSlider(frames);
  main.Add("", "DebugLayer_TimeScale");
  main.Add("", "DebugLayer_DateTime");
}
