/*
 * Plays the player's return home in fixed steps: she is dressed while the stage is still covered,
 * then it is uncovered, the scene plays, and only once it rests is she asked about the look.
 */
#include "game/events/walk_home.h"

#include "engine/base/task_wait.h"
#include "engine/scene/scene_object.h"
#include "game/common/cutscene/cut_scenes.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/events/keep_look.h"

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
  // A paused scene counts as at rest too, which lets onPause run halfway. Without a scene the wait
  // doesn't hang.
  co_await Until(rest);
  if (!walk.look.empty()) co_await AskToKeepLook(herself, walk.missionUuid);  // one sees what it is about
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
