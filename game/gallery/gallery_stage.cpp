/*
 * Takes the stage from the home while the page is open and gives it back on disposal. OnShow
 * starts a task that waits for the home to be ready, leaves it, hides the player and then calls
 * OnStage for the derived page; OnDispose undoes this only if the task got that far.
 */
#include "game/gallery/gallery_stage.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_state.h"
#include "game/home/loading/game_loading_view.h"

REGISTER_TYPE(GalleryStage)

void GalleryStage::OnShow(const Arguments& args) {
  GallerySample::OnShow(args);
  TakeStage().Forget();
}

// Developers may open it before the home is there.
Task<> GalleryStage::TakeStage() {
  const Ref<GalleryStage> self = this;
  co_await Until([self] {
    return !self || self->IsDying() || (Home::Player() && Scenes::FindComponents<GameLoadingView>().empty());
  });
  Stage* stage = Stage::Current();
  // Checked after the wait, since the page may have closed meanwhile. Home::Leave comes last
  // because it has an effect and mustn't be called when an earlier test fails.
  if (!self || IsDying() || !stage || isOnStage_ || !Home::Leave()) co_return;
  isOnStage_ = true;
  GameStateMgr::Instance().ChangeState(GameStateType::None);  // hides what belongs to the home
  stage->Show(Stage::Player, false);
  OnStage(*stage);
}

void GalleryStage::OnDispose() {
  GallerySample::OnDispose();
  if (!isOnStage_ || !Stage::Current()) return;
  Stage::Current()->Show(Stage::Player, true);
  Home::Enter(TriggerTiming::None).Forget();
}
