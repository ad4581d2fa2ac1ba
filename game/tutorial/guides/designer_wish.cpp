// A wish may ask for a theme: where pieces show theirs.
#include "game/common/mission/client_missions.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/guide_present.h"
#include "game/tutorial/mission_guide.h"
#include "game/tutorial/step_reports.h"

// Explains themes while the player dresses the client of mission "0005". It becomes due in the
// dress view and not at home, so there is no card step. Run points from the wish to a skirt, hands
// over a present and ends with one last remark, leaving the rest of the dressing to her.
static const char* const mission = "0005";

static bool IsDue() { return MissionGuide::IsDressing(mission); }
static bool IsPast() { return ClientMissions::IsPassed(mission); }

static Task<> Run(FTUEUI& screen) {
  constexpr StepReport told{"Tutorial step Designer"};
  const std::string wish = "DressView/WishView[2]";
  // IsDue has already seen her dressing, so this mostly waits for the view to be ready. It still
  // gives false if she has left or the mission is passed.
  if (!co_await MissionGuide::UntilDressing(screen, mission)) co_return;
  told(3);
  co_await screen.Say("txt_FTUE_StepBreakupEquality_001", wish);
  told(4);
  co_await screen.Say("txt_FTUE_StepBreakupEquality_002");
  co_await screen.Point("DressView/Skirt");
  told(5);
  co_await screen.Until("DressView/piece");
  told(6);
  co_await screen.Say("txt_FTUE_StepBreakupEquality_003", wish, FTUEUI::Piece("skirt_0001_01"));
  // The present brings its own two texts, 005 and 006, which is why 004 comes after them as the
  // closing word.
  co_await GivePresent("FTUE_BreakupEquality", "txt_FTUE_StepBreakupEquality_005",
                       "txt_FTUE_StepBreakupEquality_006");
  told(7);
  told(8);
  co_await screen.Say("txt_FTUE_StepBreakupEquality_004");
}
GUIDE("DirectorNode_BreakupEquality", IsDue, IsPast, Run)
