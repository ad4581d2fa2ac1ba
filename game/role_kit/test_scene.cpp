/*
 * Opens a test scene beside the home and closes it again, by button or back key, with the stage
 * camera off in between.
 */
#include "game/role_kit/test_scene.h"

#include "engine/base/type_info.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(TestScene)

static void ShowStage(bool isShown) {
  if (Stage::Current()) Stage::Current()->eye->camera->SetEnabled(isShown);
}

void TestScene::Open(std::string_view sceneName) {
  // When the home refuses to be left, nothing has been changed yet.
  if (!Home::Leave()) return;
  GameStateMgr::Instance().ChangeState(GameStateType::None);  // hides what belongs to the home
  ShowStage(false);
  Scenes::Load(sceneName, true);
}

void TestScene::OnStart() {
  BackKeyBehaviour::OnStart();
  leave->onClick.Add<&TestScene::Leave>(this);
}

bool TestScene::HandleBackButtonPress() {
  Leave();
  // True tells that the key press has been dealt with here.
  return true;
}

void TestScene::Leave() {
  Scenes::Unload(Owner()->InScene()->name);
  ShowStage(true);
  Home::Enter(TriggerTiming::None).Forget();
}
