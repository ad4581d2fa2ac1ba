#include "game/home/game_main_manager.h"

#include "engine/base/type_info.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "game/core/game_entry.h"
#include "game/core/sound_manager.h"

REGISTER_TYPE(GameMainManager)

static Ref<GameMainManager>& Current() {
  static Ref<GameMainManager> current;
  return current;
}

GameMainManager* GameMainManager::Instance() { return Current().Get(); }

void GameMainManager::OnCreated() { Current() = this; }

void GameMainManager::OnStart() {
  UIBackService::AddLastListener(this);  // panels may have been open before the home was there
  GameEntry::SoundManager().PlayBGM("audio/bgm/home");
}

bool GameMainManager::HandleBackButtonPress() {
  GameEntry::Quit();
  return true;
}
