// A wish with two conditions: one piece has to meet both, and the arrow tells their names.
#include "game/common/mission/client_missions.h"
#include "game/core/tables/general_data.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/mission_guide.h"
#include "game/tutorial/step_reports.h"

// Explains a wish with several conditions in the dress view. The mission comes from the general
// data table and is looked up on each call, so the guide follows the table without a change here.
static std::string Mission() { return GeneralDataMgr::GetString("MultiRequirement_Guide_MissionId"); }
static bool IsDue() { return MissionGuide::IsDressing(Mission()); }
static bool IsPast() { return ClientMissions::IsPassed(Mission()); }

static Task<> Run(FTUEUI& screen) {
  constexpr StepReport told{"Tutorial step Multi requirements"};
  if (!co_await MissionGuide::UntilDressing(screen, Mission())) co_return;
  told(2);
  co_await screen.Say("txt_multi_req_guide_001", "DressView/wishes");
  // The list is unfolded by her own tap first, because the second text speaks about what it then
  // shows.
  co_await screen.Point("DressView/expand");
  told(3);
  told(4);
  co_await screen.Say("txt_multi_req_guide_002", "DressView/wishes");
}
GUIDE("MultiRequirement", IsDue, IsPast, Run)
