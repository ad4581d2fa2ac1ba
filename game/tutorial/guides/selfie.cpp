// For once she is the client. Her friend's message says why; the guide tells what is lent to her.
#include "game/common/mission/client_missions.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/mission_guide.h"
#include "game/tutorial/step_reports.h"

// Guides the player through mission "0281" in two parts, each registered as a guide of its own.
// ShowCard is due at home and ends when she accepts; ShowClothes is due once she dresses for the
// mission, explains the view and helps until the look is judged. They share the mission, the
// report and IsPast, so passing the mission ends both.
constexpr StepReport told{"Tutorial step Selfie"};
static const char* const mission = "0281";

static bool IsPast() { return ClientMissions::IsPassed(mission); }

static Task<> ShowCard(FTUEUI& screen) {
  // This also returns when she is already dressing or has passed the mission, hence the test for
  // the card below.
  co_await MissionGuide::UntilCard(screen, mission);
  told(1);
  if (!ClientMissions::IsOnCard(mission)) co_return;  // she is on her way already
  told(2);
  co_await screen.Say("txt_FTUE_Step13_001", "ActivityMainView/card/story");
  co_await screen.Point("ActivityMainView/card/accept");
}

static Task<> ShowClothes(FTUEUI& screen) {
  if (!co_await MissionGuide::UntilDressing(screen, mission)) co_return;
  told(5);
  co_await screen.Say("txt_FTUE_Step13_002");
  told(6);
  co_await screen.Say("txt_FTUE_Step13_003", "DressView/wishCard");
  told(7);
  co_await screen.Say("txt_FTUE_Step13_004", "DressView/kinds");
  told(8);
  co_await screen.Say("txt_FTUE_Step13_005");
  co_await MissionGuide::UntilJudged(screen);
}

// The second part doesn't depend on the first. If she accepts without having heard ShowCard, or
// comes back later, she still gets ShowClothes.
[[maybe_unused]] static const bool areRegistered =
    Registry<Guide>::Add(
        {"DirectorNode_Step_SelfieMission", [] { return MissionGuide::IsDue(mission); }, IsPast, ShowCard}) &&
    Registry<Guide>::Add({"DirectorNode_Step_SelfieDressup", [] { return MissionGuide::IsDressing(mission); },
                          IsPast, ShowClothes});
