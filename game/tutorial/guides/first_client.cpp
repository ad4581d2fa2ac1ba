// The first client: the hand leads to her, then from her wish to a look that fulfils it.
#include "engine/loop/drive.h"
#include "game/common/mission/client_missions.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_state.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/mission_guide.h"
#include "game/tutorial/step_reports.h"
#include "game/ui/widgets/qz_button.h"

// Leads the player to mission "0001" and through her first look. Run points the way from the menu
// to the card, Dress shows shirt, skirt and shoes in turn, Remind watches for a look submitted
// without shoes, and UntilJudged helps until she leaves the dress view. Steps 1 and 3 of this same
// report are sent by the guide of the first play, so the numbers here go on from 4.
constexpr StepReport told{"Tutorial step XP, First Client, First Mission"};
static const char* const mission = "0001";

static bool IsDue() { return MissionGuide::IsDue(mission); }
static bool IsPast() { return ClientMissions::IsPassed(mission); }

static Task<> Dress(FTUEUI& screen) {
  co_await screen.Point("DressView/Shirt");
  told(9);
  co_await screen.Until("DressView/piece");
  told(10);
  co_await screen.Say("txt_FTUE_Step02_002", "DressView/WishView");
  told(11);
  const std::string shirt = FTUEUI::Piece("shirt_0012_01");
  co_await screen.Say("txt_FTUE_Step02_003", "DressView/WishView", shirt);
  co_await screen.Point(shirt);
  co_await screen.Point("DressView/Skirt");
  told(12);
  told(13);
  told(14);
  co_await screen.Point(FTUEUI::Piece("skirt_0009_01"), "txt_FTUE_Step02_004");
  told(15);
  co_await screen.Expect("DressView/Shoes", "txt_FTUE_Step02_006");
  told(16);
  told(17);
  told(18);
}

// Without a stage or a client on it the answer is false, so a missing client brings no reminder.
static bool IsBarefoot() {
  const Role* client = Stage::Current() ? Stage::Current()->Who(Stage::Client) : nullptr;
  return client && !client->Covered().shoes;
}

// Whoever submits without shoes all the same is reminded once.
static Task<> Remind(FTUEUI& screen) {
  // Shared, because the click handler belongs to the screen and may still run after Remind has
  // returned. A plain local would be gone by then.
  const auto hasSubmitted = std::make_shared<bool>(false);
  if (SceneObject* submit = Drive::FindVisible("DressView/submit"))
    submit->Get<QzButton>()->onClick.Add(&screen, [hasSubmitted] { *hasSubmitted = true; });
  co_await screen.HelpUntil(
      [hasSubmitted] {
        // Two ways out: she has left the dress view, or she has submitted at least once and the
        // client has no shoes on. A submit with shoes on sets the flag but doesn't end the wait.
        // The flag is not reset, so taking the shoes off after that is enough to end it.
        return GameStateMgr::Instance().CurState != GameStateType::Dressup || (*hasSubmitted && IsBarefoot());
      },
      MissionGuide::NextThing);
  // Leaving the dress view also ends the wait, and then there is nobody to remind.
  if (GameStateMgr::Instance().CurState != GameStateType::Dressup) co_return;
  told(19);
  co_await screen.Say("txt_FTUE_Step02_005");
}

static Task<> Run(FTUEUI& screen) {
  co_await screen.Point("MenuView/Mission");
  told(4);
  co_await screen.Point("ActivityMainView/MissionItemView/accept");
  told(5);
  told(6);
  co_await screen.Point("ActivityMainView/card/accept", "txt_FTUE_Step02_001", Voice::Client);
  if (!co_await MissionGuide::UntilDressing(screen, mission)) co_return;
  co_await Dress(screen);
  // Has to come before UntilJudged: both wait with the same hints, but this one also listens for
  // the submit.
  co_await Remind(screen);
  co_await MissionGuide::UntilJudged(screen);
}
GUIDE("DirectorNode_Step2", IsDue, IsPast, Run)
