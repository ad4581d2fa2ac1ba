// Hair and makeup open with the client who wants more than clothes.
#include "game/common/mission/client_missions.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/mission_guide.h"
#include "game/tutorial/stage_gates.h"
#include "game/tutorial/step_reports.h"

// Opens the hair and makeup categories while the player dresses the client of mission "0004", and
// says two things about them. Afterwards it helps until the look is judged.
static const char* const mission = "0004";

static bool IsDue() { return MissionGuide::IsDressing(mission); }
static bool IsPast() { return ClientMissions::IsPassed(mission); }

static Task<> Run(FTUEUI& screen) {
  constexpr StepReport told{"Tutorial step Accesories"};
  if (!co_await MissionGuide::UntilDressing(screen, mission)) co_return;
  // Opened after the dress view is ready and before the texts, which both point at the groups.
  StageGates::Open(
      {EFtueStageType::DressUp_CustomisationCategoryDisplay, EFtueStageType::DressUp_MakeupCategoryDisplay});
  told(11);
  co_await screen.Say("txt_FTUE_Step08_001", "DressView/groups");
  told(12);
  co_await screen.Say("txt_FTUE_Step08_002", "DressView/groups");
  co_await MissionGuide::UntilJudged(screen);
}
// Two keys share one guide and one IsPast, so passing the mission settles both. The chain with &&
// adds the second only if the first Add gives true.
[[maybe_unused]] static const bool areRegistered =
    Registry<Guide>::Add({"DirectorNode_Step_CustomisationMakeup", IsDue, IsPast, Run}) &&
    Registry<Guide>::Add({"DirectorNode_Step8", IsDue, IsPast, Run});
