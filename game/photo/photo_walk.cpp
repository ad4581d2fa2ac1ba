#include "game/photo/photo_walk.h"

#include "engine/base/task_wait.h"
#include "game/common/cutscene/cut_scenes.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/missions/mission_manager.h"
#include "game/photo/name_popup.h"
#include "game/photo/photo_choice.h"
#include "game/photo/photo_post.h"

// Only once, whatever kind of photo it is. Who just closes it may still choose a name in the settings.
static Task<> AskForName(std::shared_ptr<const Texture> photo) {
  if (!GameEntry::StorageManager().StorageData().missionData->firstSelfieMission) co_return;
  GameEntry::StorageManager().Edit().missionData->firstSelfieMission = false;
  co_await SettingsNamePopup::Ask(std::move(photo));
}

static Task<> Send(PhotoWalk walk) {
  if (walk.photos.empty()) co_return;
  co_await AskForName(walk.photos[1]);
  const int chosen = co_await SelfiePictureSelectPopup::Choose(walk.choice, walk.photos);
  if (co_await SelfiePicturePostPopup::Send(walk.post, walk.photos[std::size_t(chosen)], walk.words) &&
      walk.onPosted)
    walk.onPosted(chosen);
}

Task<> PhotoWalk::Play(PhotoWalk walk) {
  Stage& stage = *Stage::Current();
  stage.Show(Stage::Client, false);
  stage.Show(Stage::Player, true);
  stage.Look("home", true);
  stage.Uncover();
  const Ref<CutScene> scene = CutScenes::Load("selfie/selfie_mission_out");
  if (scene) scene->Play();
  co_await Until([scene] { return !scene || !scene->IsPlaying(); });
  co_await Send(std::move(walk));
  if (scene) scene->Play();
  co_await Until([scene] { return !scene || !scene->IsPlaying(); });
  if (scene) {
    scene->Stop();
    scene->Owner()->Destroy();
  }
  CutScenes::Clear();
}
