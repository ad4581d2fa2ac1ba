// The second client: what the styles beside her wishes are for, and what a piece is worth.
#include "engine/base/task_wait.h"
#include "game/common/dressup.h"
#include "game/common/mission/client_missions.h"
#include "game/core/tables/multilingual_module.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/mission_guide.h"
#include "game/tutorial/stage_gates.h"
#include "game/tutorial/step_reports.h"

// Takes the player through mission "0002", from its card to the judged look, and explains the
// bonuses and a piece's score on the way. Run opens the stages it talks about, waits for the card
// and then for the dress view, and hands the chosen dress to ExplainPower, which walks through the
// piece's popup and closes it. Each step sends its number through the shared told. If the client
// is never reached, Run ends before the dressing steps.
constexpr StepReport told{"Tutorial step New Mission, Activity feed, DressUP UI scoring, bonus tag"};
static const char* const mission = "0002";

static bool IsDue() { return MissionGuide::IsDue(mission); }
static bool IsPast() { return ClientMissions::IsPassed(mission); }

// What the piece's own card says. She can't give it stars yet.
static Task<> ExplainPower(FTUEUI& screen, const std::string& piece) {
  co_await screen.Point(piece + "/action");
  // The timer below knows nothing of the screen, so the screen may be gone when it ends. The
  // reference is taken before the wait and tested after it.
  const Ref<FTUEUI> self = &screen;
  if (!co_await screen.Until("popup_starup")) co_return;
  co_await Seconds(0.6f);  // it still grows
  if (!self) co_return;
  told(12);
  // The text is fetched here rather than passed to Say as a key, because the score this mission
  // gives has to be put into it first.
  const std::string goal = GameMultilingualModule::GetDialogLocalizationText("txt_FTUE_Step04_006");
  co_await screen.Say(Format(goal, ClientMissions::ScoreFor(mission)), "popup_starup/frame");
  told(13);
  co_await screen.Say("txt_FTUE_Step04_006_01", "popup_starup/total");
  told(14);
  co_await screen.Say("txt_FTUE_Step04_006_02", "popup_starup/next");
  co_await screen.Point("popup_starup/_mButtonClose");
  co_await screen.UntilGone("popup_starup");
}

static Task<> Run(FTUEUI& screen) {
  // Opened before the first wait, so that the popup, the stars and the bonuses are there when the
  // steps below point at them.
  StageGates::Open({EFtueStageType::DressUp_BonusDisplay, EFtueStageType::Wardrobe_StarUpgradePopupDisplay,
                    EFtueStageType::Item_StarDisplay});
  co_await MissionGuide::UntilCard(screen, mission);
  told(1);
  told(2);
  told(3);
  co_await screen.Say("txt_FTUE_Step04_001", "ActivityMainView/card/rewards");
  told(4);
  co_await screen.Point("ActivityMainView/card/accept", "txt_FTUE_Step04_002");
  if (!co_await MissionGuide::UntilDressing(screen, mission)) co_return;
  told(7);
  co_await screen.Say("txt_FTUE_Step04_003", "DressView/WishView");
  told(8);
  co_await screen.Say("txt_FTUE_Step04_004", "DressView/bonuses");
  co_await screen.Expect("DressView/Dress");
  told(9);
  co_await screen.Until("DressView/piece");
  const std::string dress = FTUEUI::Piece("dress_0003_01");
  told(10);
  co_await screen.Say("txt_FTUE_Step04_005", "DressView/bonuses", dress);
  co_await screen.Point(dress);
  told(11);
  co_await ExplainPower(screen, dress);
  co_await screen.Expect("DressView/Shoes", "txt_FTUE_Step04_007");
  told(15);
  told(16);
  told(17);
  const Ref<FTUEUI> self = &screen;
  // The lambda takes itself by value (this auto), so the captured reference lives in the
  // coroutine's own frame and outlasts the lambda object. lastWord is a local of Run and has to
  // stay in scope through UntilJudged, which is when she submits.
  const BeforeSubmit lastWord([self](this auto) -> Task<> {
    told(19);
    if (self) co_await self->Say("txt_FTUE_Step04_008");
  });
  co_await MissionGuide::UntilJudged(screen);
}
GUIDE("DirectorNode_Step4", IsDue, IsPast, Run)
