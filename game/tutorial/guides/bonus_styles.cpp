// The second client: what the styles beside her wishes are for.
#include "game/common/level/stylist_xp_control.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/core/tables/general_data.h"
#include "game/tutorial/ftue_module.h"

// Her first client still stands in the dress-up while she is revealed: only the level tells the two apart.
static bool IsDue() {
  return GameStateMgr::Instance().CurState == GameStateType::Dressup &&
         GameEntry::StylistXpControl().Level() >= GeneralDataMgr::GetInt("Guide_Bonus_Level") &&
         FTUEModule::IsDone("DirectorNode_Step2");
}

static Task<> Run(FTUEUI& screen) {
  co_await screen.Say("txt_FTUE_Step04_004", "DressView/bonuses");
  co_await screen.Point("DressView/Dress");
  co_await screen.Say("txt_FTUE_Step04_005", "DressView/piece");
}
GUIDE("DirectorNode_Step4", IsDue, Run)
