// The shop has something free for her, and will have it again.
#include "game/common/guides.h"
#include "game/common/home.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/shop.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/tutorial/guide.h"

static bool IsDue() {
  return !Guides::IsFirstPlayDue() && Home::IsIdle() && Shop::HasFreeGift() &&
         GameEntry::StylistXpControl().Level() >= GeneralDataMgr::GetInt("Guide_FreeGift_Level");
}

static Task<> Run(FTUEUI& screen) {
  co_await screen.Point("MenuView/Store");
  if (!co_await screen.Until("ShopMainView")) co_return;
  Shop::Open("Gifts");
  co_await screen.Point("ShopMainView/free");
}
GUIDE("DirectorNode_Step6", IsDue, Run)
