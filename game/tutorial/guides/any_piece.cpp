// The client after the shop: the hand leads back to the missions. She wishes for nothing, and her style lights up once.
#include "engine/base/task_wait.h"
#include "game/common/dressup.h"
#include "game/common/mission/client_missions.h"
#include "game/tutorial/ftue_module.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/mission_guide.h"
#include "game/tutorial/step_reports.h"

static const char* const mission = "0003";

static bool IsPast() { return ClientMissions::IsPassed(mission); }
static bool IsWaiting() { return MissionGuide::IsDue(mission); }
// Stricter than IsWaiting: the same moment counts only once DirectorNode_Step6 is done.
static bool IsBackFromShop() { return IsWaiting() && FTUEModule::IsDone("DirectorNode_Step6"); }
static bool IsDressing() { return MissionGuide::IsDressing(mission); }

static Task<> LeadBack(FTUEUI& screen) {
  constexpr StepReport told{"Tutorial step Shop"};
  co_await screen.Point("MenuView/Mission");
  // Comes after the wait, so a guide that is left by an exception during Point reports nothing.
  told(4);
}
static Task<> FlashHerStyle(FTUEUI& screen) {
  // False ends the guide here, before any flash.
  if (!co_await MissionGuide::UntilDressing(screen, mission)) co_return;
  Dressup::FlashWishes();
  co_await MissionGuide::UntilJudged(screen);
}
// Written out because GUIDE defines isRegistered, which can stand only once in a file. LeadBack
// serves two keys that differ in when they are due. With &&, an Add that returns false keeps those
// after it from being registered.
[[maybe_unused]] static const bool areRegistered =
    Registry<Guide>::Add({"DirectorNode_Step6_AfterShopViewClose", IsBackFromShop, IsPast, LeadBack}) &&
    Registry<Guide>::Add({"DirectorNode_Step6_AnyItemRequirement", IsDressing, IsPast, FlashHerStyle}) &&
    Registry<Guide>::Add({"DirectorNode_Step5_AfterMissionBackHome", IsWaiting, IsPast, LeadBack});
