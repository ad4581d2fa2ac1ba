/*
 * Takes the player from home through the making of herself and back. The chosen look is saved, the
 * stage is covered, and only then are the panel and the temporary role removed and the player at
 * home dressed. If no role comes back, nothing is saved and the way home is the same.
 */
#include "game/common/choose_yourself.h"

#include "engine/base/log.h"
#include "game/avatar/avatar_step_ui_control.h"
#include "game/characters/role/avatar_dress_data.h"
#include "game/characters/role/role_factory.h"
#include "game/common/cutscene/cut_scenes.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/ui/panels/ui_manager.h"

Task<> ChooseYourself() {
  if (!Home::Leave()) co_return;
  {
    // The lock ends with this block, since the player has to touch the panel that opens next.
    const TouchLock lock("ChooseYourself");
    GameStateMgr::Instance().ChangeState(GameStateType::None);
    co_await Stage::Current()->Cover();
  }
  Stage::Current()->Show(Stage::Player, false);
  Stage::Current()->Show(Stage::Client, true);
  const Ref<AvatarStepUIControl> steps =
      co_await GameEntry::GetModule<UIManager>().OpenUI<AvatarStepUIControl>("ui/DressView_ftue_step1");
  Ref<Role> herself;
  if (steps) herself = co_await steps->Begin();
  if (!Stage::Current()) co_return;  // the game has ended meanwhile
  if (herself)
    AvatarDressData::Save(*herself);
  else
    LogError("The player could not choose herself; she stays who she was");
  // Covered first, so that the change of figures behind it isn't seen.
  co_await Stage::Current()->Cover();
  if (steps) steps->ClosePanel();
  RoleFactory::Delete(herself);
  co_await Home::DressPlayer();
  const TouchLock lock("ChooseYourself");
  co_await Home::Enter(TriggerTiming::GameStart);
  co_await CutScenes::Play("player_enter_home");
  CutScenes::Clear();
}
