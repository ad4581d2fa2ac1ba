#include "game/home/game_main_manager.h"

#include "engine/base/type_info.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "game/core/start/game_entry.h"
#include "game/sound/sound_manager.h"
#include "game/ui/panels/home_scene.h"

REGISTER_TYPE(GameMainManager)

static Ref<GameMainManager>& Current() {
  static Ref<GameMainManager> current;
  return current;
}

GameMainManager* GameMainManager::Instance() { return Current().Get(); }

void GameMainManager::OnCreated() {
  Current() = this;
  HomeScene::Current() = {sceneCamera, m_BgCanvas, roleSettings};
}

void GameMainManager::OnStart() {
  UIBackService::AddLastListener(this);  // panels may have been open before the home was there
  GameEntry::SoundManager().PlayBGM("audio/bgm/home");
}

bool GameMainManager::HandleBackButtonPress() {
  GameEntry::Quit();
  return true;
}
