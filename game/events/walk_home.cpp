#include "game/events/walk_home.h"

#include "engine/base/task_wait.h"
#include "game/characters/role/avatar_dress_data.h"
#include "game/common/cutscene/cut_scenes.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/ui/panels/confirm_popup.h"

// She stands in her room, and one sees what it is about.
static Task<> AskToKeep(Ref<Role> herself) {
  const Ref<ConfirmPopup> popup = co_await ConfirmPopup::OpenAsync();
  if (popup) popup->SetBlackBgActive(false);
  const bool keeps = popup && co_await popup->GetResultAsync() == ConfirmPopupResult::Confirm;
  if (!herself || !Stage::Current()) co_return;
  if (keeps) AvatarDressData::Save(*herself);
  co_await Home::DressPlayer();
}

Task<> WalkHome::Play(WalkHome walk) {
  const Ref<Role> herself = Home::Player();
  if (!herself) co_return;
  if (!walk.look.empty()) co_await herself->WearOnly(walk.look);
  if (!herself || !Stage::Current()) co_return;
  Stage& stage = *Stage::Current();
  stage.Show(Stage::Client, false);
  stage.Show(Stage::Player, true);
  stage.Look("home", true);
  stage.Uncover();
  const Ref<CutScene> scene = CutScenes::Load(walk.scene);
  const auto rest = [scene] { return !scene || !scene->IsPlaying(); };
  if (scene) scene->Play();
  co_await Until(rest);
  if (!walk.look.empty()) co_await AskToKeep(herself);
  if (walk.onPause) {
    co_await walk.onPause();
    if (scene) scene->Play();
    co_await Until(rest);
  }
  if (scene) {
    scene->Stop();
    scene->Owner()->Destroy();
  }
  CutScenes::Clear();
}
