// The first client: the hand leads to her, then from her wish to a look that fulfils it.
#include "game/common/guides.h"
#include "game/common/home.h"
#include "game/tutorial/guide.h"

static bool IsDue() { return !Guides::IsFirstPlayDue() && Home::IsIdle(); }

static Task<> Run(FTUEUI& screen) {
  co_await screen.Point("MenuView/Mission");
  co_await screen.Point("ActivityMainView/MissionItemView/accept");
  co_await screen.Point("ActivityMainView/card/accept");
  constexpr float herTalk = 180;
  if (!co_await screen.Until("DressView/Shirt", herTalk)) co_return;
  co_await screen.Say("txt_FTUE_Step02_002", "DressView/WishView");
  co_await screen.Point("DressView/Shirt");
  co_await screen.Point("DressView/piece", "txt_FTUE_Step02_003");
  co_await screen.Say("txt_FTUE_Step02_004");
  co_await screen.Point("DressView/Skirt");
  co_await screen.Point("DressView/piece");
  co_await screen.Say("txt_FTUE_Step02_005");
  co_await screen.Point("DressView/Shoes");
  co_await screen.Point("DressView/piece");
  co_await screen.Point("DressView/submit");
}
GUIDE("DirectorNode_Step2", IsDue, Run)
