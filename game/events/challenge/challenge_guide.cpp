// Her first battle of the Look of the Day: she is led to it, and told what the wishes are. The rest she finds out.
#include "engine/base/text.h"
#include "game/common/dressup.h"
#include "game/common/features.h"
#include "game/common/home_popups.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/events/challenge/challenge_manager.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/level_reward.h"
#include "game/tutorial/mission_guide.h"
#include "game/tutorial/step_reports.h"

// These paths are looked up by name at run time, so renaming an object in a layout breaks the
// guide without an error from the compiler.
static const char* const go = "ChallengePreviewPopup/goBtn";
static const char* const card = "ActivityMainView/EventItemViewOOTD";
static const char* const accept = "ChallengeMissionInfoView/accetpButton";

static ChallengeManager& Challenge() { return GameEntry::GetModule<ChallengeManager>(); }
static bool IsShown(const char* thing) { return FTUEUI::FindThing(thing) != nullptr; }
static bool IsDressing() { return GameStateMgr::Instance().CurState == GameStateType::Dressup; }

// The count behind HasPlayed rises only in FinishBattle, so a guide that is left before the first
// battle is over stays due.
static bool IsPast() { return Challenge().HasPlayed(); }
static bool IsDue() {
  return Challenge().IsOpen() && Challenge().Current() && !IsPast() &&
         LevelReward::IsPast(Features::OpenLevel(FeatureID::OOTD)) &&
         (Home::IsIdle() || IsShown(go) || IsShown(card));
}

// Steps she has already taken are passed over: with the card on screen the popup is skipped,
// together with report 4, and a popup that is already open is not opened again.
static Task<> LeadToCard(FTUEUI& screen, StepReport told) {
  if (!IsShown(card)) {
    // Not awaited, because the popup's task lasts until it is closed, and its button has to be
    // pointed at while it is open.
    if (!IsShown(go)) HomePopups::RunOne("OOTD_Preview", SingleShowMode::Force).Forget();
    co_await screen.Until(go);
    co_await screen.Point(go);
    told(4);
  }
  co_await screen.Until(card);
  co_await screen.Point(std::string(card) + "/btn");
  told(5);
}

// Goes from the step nearest to the battle back towards home, and the first thing on screen wins.
// The order matters, since several of them may be shown at once.
static std::string NextOnTheWay() {
  for (const char* thing : {"OOTDDialogPlayer/read", accept, card, "MapBtnManagerView/Challenge"})
    if (IsShown(thing)) return thing;
  return "MenuView/Mission";
}

// Empty when neither is on screen: then there is nothing to point at.
static std::string NextAfterBattle() {
  for (const char* thing : {"ChallengeRewardUI/winClaimBtn", "ConfirmPopup/confirmButton"})
    if (IsShown(thing)) return thing;
  return {};
}

static Task<> Run(FTUEUI& screen) {
  constexpr StepReport told{"Tutorial step OOTD"};
  // The screen may be gone after any wait, so this reference is checked before the screen is used
  // again.
  const Ref<FTUEUI> self = &screen;
  co_await LeadToCard(screen, told);
  if (!self || !co_await screen.Until(accept)) co_return;
  screen.StayOn(FTUEUI::FindThing("ChallengeMissionInfoView"));
  try {
    for (int line = 1; line <= 3; ++line) {
      co_await screen.Say(Format("txt_FTUE_Step10_{0:000}", line));
      told(5 + line);
    }
    told(9);
    co_await screen.Point(accept, "txt_FTUE_Step10_004");
  } catch (const GuideLater&) {
    throw GuideLeft();  // the next one would lead her here at once
  }
  screen.StayAnywhere();
  co_await screen.HelpUntil([] { return IsDressing() || IsPast(); }, NextOnTheWay);
  // The wait before also ends when a battle has been played; the steps from 10 on only make sense
  // while she is dressing.
  if (!self || !IsDressing()) co_return;
  told(10);
  if (!co_await screen.Until("DressView/kinds")) co_return;
  co_await screen.Say("txt_FTUE_Step10_005", "DressView/wishes");
  told(11);
  co_await screen.Say("txt_FTUE_Step10_006");
  told(12);
  co_await MissionGuide::UntilJudged(screen);
  told(13);
  if (self) co_await screen.HelpUntil([] { return Home::IsIdle() || IsDressing(); }, NextAfterBattle);
  // 16 if she has gone straight into another battle, 15 if she is back home.
  told(IsDressing() ? 16 : 15);
}
GUIDE("DirectorNode_Step9_OOTD", IsDue, IsPast, Run)
