// The second client: what the styles beside her wishes are for.
#include "game/core/start/game_state.h"
#include "game/tutorial/ftue_module.h"

static bool IsDue() {
  return GameStateMgr::Instance().CurState == GameStateType::Dressup &&
         FTUEModule::IsDone("DirectorNode_Step2");
}

static Task<> Run(FTUEUI& screen) {
  co_await screen.Say("txt_FTUE_Step04_004", "DressView/bonuses");
  co_await screen.Point("DressView/Dress");
  co_await screen.Say("txt_FTUE_Step04_005", "DressView/piece");
}
GUIDE("DirectorNode_Step4", IsDue, Run)
