#include "game/home/game_main_manager.h"

#include "engine/base/type_info.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "game/core/game_entry.h"

REGISTER_TYPE(GameMainManager)

static Ref<GameMainManager>& Current() {
  static Ref<GameMainManager> current;
  return current;
}

GameMainManager* GameMainManager::Instance() { return Current().Get(); }

void GameMainManager::OnCreated() { Current() = this; }

bool GameMainManager::HandleBackButtonPress() {
  GameEntry::Quit();
  return true;
}
