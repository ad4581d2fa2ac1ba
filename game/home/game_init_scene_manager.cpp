/*
 * Starts the services and assets, then switches to the scene "Main" and destroys its own object.
 * Boot asks the tester first, sends three requests without waiting for them, and lets the assets
 * load while the switch is under way. The switch gets a test for when they are done and a function
 * that greets the player.
 */
#include "game/home/game_init_scene_manager.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/common/asset_moments.h"
#include "game/common/notices.h"
#include "game/core/start/game_entry.h"
#include "game/home/scene_switch_control.h"
#include "game/services/analytics/session_events.h"
#include "game/services/experiments/game_ab_test_module.h"
#include "game/services/experiments/game_segment_module.h"
#include "game/services/patches/game_remote_fetch_module.h"

REGISTER_TYPE(GameInitSceneManager)

void GameInitSceneManager::OnStart() {
  Owner()->SurviveSceneChanges();  // the flow below outlives the first scene
  Boot().Forget();
}

static Task<> StartAssets() {
  GameAssetLogic& assets = GameAssetLogic::Instance();
  co_await assets.InitializeAsync();
  // The modules may start later than the asset logic is initialized, and StartUpAsync has to come
  // after both.
  co_await Until([] { return GameEntry::IsModuleStarted(); });
  co_await assets.StartUpAsync();
  co_await AssetMoments::OnGameStart();
}

static Task<> GreetPlayer() {
  AnalyticsSession::OnHomeLoaded();
  co_await Notices::ShowUpdateIfNeeded();
}

Task<> GameInitSceneManager::Boot() {
  GameEntry::RunStep("GameErrorLogTool.InitTool");
  co_await Notices::AskTester();
  GameEntry::GetModule<GameABTestModule>().RequestABTest(6).Forget();
  GameEntry::GetModule<GameRemoteFetchModule>().FetchDataAsync(6).Forget();
  GameEntry::GetModule<GameSegmentModule>().Request(6).Forget();
  GameEntry::OnPreInitRequested();
  // Kept rather than awaited, so that the switch can begin while the assets load; isPrepared holds
  // a copy and asks it whether it is done.
  const Task<> assets = StartAssets();
  const auto isPrepared = [assets] { return assets.IsDone(); };  // also when it failed
  co_await SceneSwitchControl::SwitchTo("Main", isPrepared, &GreetPlayer);
  // Reached only after the switch has ended; until then the object has to live, as it carries this
  // flow from one scene to the next.
  Owner()->Destroy();
}
