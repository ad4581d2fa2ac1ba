#include "game/home/game_init_scene_manager.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/core/start/game_entry.h"
#include "game/home/scene_switch_control.h"
#include "game/services/analytics/session_events.h"

REGISTER_TYPE(GameInitSceneManager)

void GameInitSceneManager::OnStart() {
  Owner()->SurviveSceneChanges();  // the flow below outlives the first scene
  Boot().Forget();
}

Task<> GameInitSceneManager::Boot() {
  GameEntry::RunStep("GameErrorLogTool.InitTool");
  GameEntry::OnPreInitRequested();
  co_await GameAssetLogic::Instance().InitializeAsync();
  co_await Until([] { return GameEntry::IsModuleStarted(); });
  co_await GameAssetLogic::Instance().StartUpAsync();
  co_await SceneSwitchControl::SwitchTo("Main");
  AnalyticsSession::OnHomeLoaded();
  Owner()->Destroy();
}
