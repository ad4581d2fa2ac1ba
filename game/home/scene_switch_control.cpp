#include "game/home/scene_switch_control.h"

#include "engine/base/task_wait.h"
#include "engine/scene/scene.h"
#include "game/core/log/log_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"

Task<> SceneSwitchControl::SwitchTo(std::string sceneName) {
  const Ref<SceneOperation> loading = Scenes::Load(sceneName);
  co_await UntilDone(loading);
  LogUtil::LogInfo(typeid(SceneSwitchControl), "SwitchTo", "loading end");
  GameEntry::StorageManager().OnLoadingEnd();
}
