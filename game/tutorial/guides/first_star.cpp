// A star makes a piece worth more for good. What the first one takes is a present.
#include "game/common/mission/client_missions.h"
#include "game/common/wardrobe/star_up.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/guide_present.h"
#include "game/tutorial/mission_guide.h"
#include "game/tutorial/stage_gates.h"
#include "game/tutorial/step_reports.h"

// Teaches the first star on the shirt "shirt_0026_01" during mission "0021". Run tells of the
// rewards on the card and brings her to the dress view, then Raise leads from the shirt to its
// popup, unlocks starring, makes up what she can't pay and points at the button. Raise may give up
// early without harm to the mission, since Run goes on to UntilJudged either way.
constexpr StepReport told{"Tutorial step Booster Upgrade"};
static const char* const piece = "shirt_0026_01";
static const char* const mission = "0021";

static bool IsDue() { return MissionGuide::IsDue(mission); }
static bool IsPast() { return ClientMissions::IsPassed(mission); }

static Task<> Raise(FTUEUI& screen) {
  const PropBagData* shirt = GameEntry::GetModule<GamePropManager>().GetItemBagData(piece);
  // Nothing to teach if the shirt isn't in the bag, isn't gained yet or has no further star to pay
  // for. The dressing then goes on without this lesson.
  if (!shirt || !shirt->IsGained() || !StarUp::CostOf(*shirt)) co_return;
  co_await screen.Expect("DressView/Shirt");
  co_await screen.Until("DressView/piece");
  told(7);
  co_await screen.Say("txt_FTUE_BoosterUpgrade_003", FTUEUI::Piece(piece));
  told(8);
  co_await screen.Say("txt_FTUE_BoosterUpgrade_003_01", FTUEUI::Piece(piece) + "/stars");
  told(9);
  co_await screen.Point(FTUEUI::Piece(piece));
  co_await screen.Point(FTUEUI::Piece(piece) + "/action");
  if (!co_await screen.Until("popup_starup")) co_return;
  // Opened only once the popup is on the screen; any earlier and she wouldn't see the lock go. The
  // next line waits until it has gone, so that the price is free to be explained.
  StageGates::Open({EFtueStageType::Wardrobe_StarUpgradeDisplay});  // the lock opens before her eyes
  co_await screen.UntilGone("popup_starup/lock");
  told(10);
  co_await screen.Say("txt_FTUE_BoosterUpgrade_004", "popup_starup/price");
  if (!StarUp::CanPay(*shirt))  // so a second try after an interrupted one gives nothing more
    co_await GivePresent("FTUE_StarUpgrade_001", "txt_FTUE_BoosterUpgrade_005",
                         "txt_FTUE_BoosterUpgrade_006");
  told(11);
  // Asked again after the present. If she still can't pay, the hand doesn't point at a button that
  // would do nothing for her.
  if (StarUp::CanPay(*shirt)) co_await screen.Point("popup_starup/_mButtonStarUp");
  told(12);
  // The popup may close with or without a star gained, so the star count below decides.
  co_await screen.UntilGone("popup_starup");
  told(13);
  // Above 1 means that the star was really added. If she closed the popup with the shirt still at
  // 1, the praise is left out and the closing words follow.
  if (shirt->Star() > 1) co_await screen.Say("txt_FTUE_BoosterUpgrade_007", FTUEUI::Piece(piece));
  told(14);
  told(15);
  co_await screen.Say("txt_FTUE_BoosterUpgrade_008");
}

static Task<> Run(FTUEUI& screen) {
  co_await MissionGuide::UntilCard(screen, mission);
  told(1);
  told(4);
  told(5);
  co_await screen.Say("txt_FTUE_BoosterUpgrade_001", "ActivityMainView/card/rewards");
  co_await screen.Point("ActivityMainView/card/accept");
  if (!co_await MissionGuide::UntilDressing(screen, mission)) co_return;
  co_await Raise(screen);
  co_await MissionGuide::UntilJudged(screen);
}
GUIDE("DirectorNode_Step_BoosterUpgrade", IsDue, IsPast, Run)
