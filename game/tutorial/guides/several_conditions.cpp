// A wish with two conditions: one piece has to meet both, and the arrow tells their names.
#include "game/common/analytics/mission_attempt.h"
#include "game/core/start/game_state.h"
#include "game/core/tables/general_data.h"
#include "game/tutorial/guide.h"

static bool IsDue() {
  return GameStateMgr::Instance().CurState == GameStateType::Dressup &&
         MissionAttempt::Current().id == GeneralDataMgr::GetString("MultiRequirement_Guide_MissionId");
}

static Task<> Run(FTUEUI& screen) {
  co_await screen.Say("txt_multi_req_guide_001", "DressView/wishes");
  co_await screen.Point("DressView/expand");
  co_await screen.Say("txt_multi_req_guide_002", "DressView/wishes");
}
GUIDE("MultiRequirement", IsDue, Run)
