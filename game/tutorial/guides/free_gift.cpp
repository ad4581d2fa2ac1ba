// The shop has something free for her, and will have it again.
#include "game/common/home.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/mission/client_missions.h"
#include "game/common/shop.h"
#include "game/core/start/game_entry.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/step_reports.h"

// Leads the player from the menu to the shop's free gift and back out again. It is due at home
// after mission "0007" and lapses above level 4. Run opens the gift tab itself, points at the
// gift, waits for the reward panel and then lets the hand show the way back.
static bool IsDue() { return Home::IsIdle() && ClientMissions::IsPassed("0007"); }
static bool IsPast() { return GameEntry::GetModule<StylistXpControl>().Level() > 4; }

constexpr StepReport told{"Tutorial step Shop"};
static const char* const shop = "ShopMainView";

static Task<> Run(FTUEUI& screen) {
  co_await screen.Point("MenuView/Store");
  if (!co_await screen.Until(shop)) co_return;
  // Without a gift waiting, the guide ends here and leaves her in the shop.
  if (Shop::HasFreeGift()) {
    Shop::Open("Gifts");
    co_await screen.Point("ShopMainView/free");
    told(2);
    // The panel may not come at all. Until then gives false, and the wait for its closing is
    // skipped.
    if (co_await screen.Until("StylistRewardPanel", 6)) co_await screen.UntilGone("StylistRewardPanel");
    co_await screen.HelpUntil([] { return !FTUEUI::FindThing(shop); },
                              [] {
                                told(3);
                                return std::string(shop) + "/back";
                              });
  }
}
GUIDE("DirectorNode_Step6", IsDue, IsPast, Run)
