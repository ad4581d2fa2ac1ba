// The second client: what the styles beside her wishes are for, and what a piece is worth.
#include "game/common/mission/client_missions.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/mission_guide.h"
#include "game/tutorial/stage_gates.h"
#include "game/tutorial/step_reports.h"

constexpr StepReport told{"Tutorial step New Mission, Activity feed, DressUP UI scoring, bonus tag"};

static bool IsDue() { return MissionGuide::IsDue("0002"); }
static bool IsPast() { return ClientMissions::IsPassed("0002"); }

static Task<> Run(FTUEUI& screen) {
  StageGates::Open({EFtueStageType::DressUp_BonusDisplay, EFtueStageType::Wardrobe_StarUpgradePopupDisplay,
                    EFtueStageType::Item_StarDisplay});
  co_await screen.Point("MenuView/Mission");
  told(1);
  co_await screen.Point("ActivityMainView/MissionItemView/accept");
  told(2);
  told(3);
  co_await screen.Say("txt_FTUE_Step04_001", "ActivityMainView/card/rewards");
  told(4);
  co_await screen.Point("ActivityMainView/card/accept");
  if (!co_await MissionGuide::UntilDressing(screen)) co_return;
  told(7);
  co_await screen.Say("txt_FTUE_Step04_003", "DressView/WishView");
  told(8);
  co_await screen.Say("txt_FTUE_Step04_004", "DressView/bonuses");
  co_await screen.Point("DressView/Dress");
  told(9);
  co_await screen.Until("DressView/piece");
  const std::string dress = FTUEUI::Piece("dress_0003_01");
  told(10);
  co_await screen.Say("txt_FTUE_Step04_005", "DressView/bonuses", dress);
  co_await screen.Point(dress);
  told(11);
  co_await screen.Point("DressView/Shoes");
  told(16);
  told(17);
  co_await screen.Say("txt_FTUE_Step04_007");
  co_await MissionGuide::UntilJudged(screen);
}
GUIDE("DirectorNode_Step4", IsDue, IsPast, Run)
