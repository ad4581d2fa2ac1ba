// The offer for new players, once, before the second client.
#include "engine/base/task_wait.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/start/game_entry.h"
#include "game/tutorial/guide.h"

static const char* const offer = "StarterOffer_ActivityPopup";

static bool IsDue() { return Home::IsIdle(); }
static bool IsPast() {
  return GameEntry::GetModule<StylistXpControl>().Level() > 3 || HomePopups::WasShown(offer);
}

static Task<> Run(FTUEUI&) {
  {
    const TouchLock lock("StarterOffer");
    co_await Seconds(1.5f);  // she sees her home first
  }
  co_await HomePopups::RunOne(offer, SingleShowMode::OnlyInIdle);
}
GUIDE("DirectorNode_Step3_StarterOffer", IsDue, IsPast, Run)
