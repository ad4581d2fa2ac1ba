// The third client wants what the player doesn't own yet. The coins for it are a present.
#include "game/common/level/stylist_xp_control.h"
#include "game/common/mission/client_missions.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/guide_present.h"
#include "game/tutorial/level_reward.h"
#include "game/tutorial/mission_guide.h"
#include "game/tutorial/step_reports.h"

// Shows how to buy a piece, using mission "0007" and a dress the player may not have. It starts
// either with the reward of level 4 still to be claimed or with the mission itself, so Run claims
// first if needed and then goes on to the card and the dress view. Buy runs only while the dress
// is missing, and her own turn follows in both cases.
constexpr StepReport told{"Tutorial step New Client Buy Item"};
static const char* const piece = "dress_0006_01";
static const char* const mission = "0007";

static bool IsDue() { return LevelReward::IsWaiting(4) || MissionGuide::IsDue(mission); }
static bool IsPast() {
  // At level 4 the guide is still open, even with the reward claimed, until the mission is passed.
  // Level 5 ends it regardless.
  return GameEntry::GetModule<StylistXpControl>().Level() > 4 || ClientMissions::IsPassed(mission);
}

static Task<> Buy(FTUEUI& screen) {
  co_await screen.Expect("DressView/Dress");
  told(11);
  co_await screen.Until("DressView/piece");
  co_await screen.Point(FTUEUI::Piece(piece));
  told(12);
  told(13);
  co_await screen.Say("txt_FTUE_Step05_001", FTUEUI::Piece(piece));
  // Given before the hand points at the price, so that she has the coins when the buy popup opens.
  co_await GivePresent("FTUE_BuyDress_001", "txt_FTUE_Step05_002", "txt_FTUE_Step05_004");
  told(14);
  co_await screen.Point(FTUEUI::Piece(piece) + "/action");
  told(15);
  co_await screen.Point("popup_dressup_buy/buyButton");
  // Waits for the popup to close, not for the purchase, so closing it without buying moves the
  // guide on too.
  co_await screen.UntilGone("popup_dressup_buy");
  told(16);
  co_await screen.Expect("DressView/Shoes", "txt_FTUE_Step05_003");
  told(17);
  told(18);
  told(19);
}

static Task<> Run(FTUEUI& screen) {
  constexpr StepReport toldOfLast{"Tutorial step New Mission, Activity feed, DressUP UI scoring, bonus tag"};
  // The last step of the second client's report is sent here, when the next guide begins.
  toldOfLast(23);
  if (LevelReward::IsWaiting(4)) co_await LevelReward::Claim(screen);
  told(2);
  co_await MissionGuide::UntilCard(screen, mission);
  told(6);
  if (!co_await MissionGuide::UntilDressing(screen, mission)) co_return;
  // With the dress already in her bag, as after a restart, the purchase and its present are both
  // skipped.
  if (GameEntry::GetModule<GamePropManager>().GetItemCount(piece) < 1) co_await Buy(screen);
  co_await MissionGuide::UntilJudged(screen);
}
GUIDE("DirectorNode_Step5_1", IsDue, IsPast, Run)
