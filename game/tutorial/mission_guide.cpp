/*
 * Holds the shared way of the mission guides: to the client's card, into the dress view and on to
 * the judged look. Each stretch is a HelpUntil that pairs an end condition with a function naming
 * the next thing to tap. That thing is worked out from what is visible at the moment, so detours
 * need no record of where she was. UntilDressing gives false, and UntilCard throws GuideLater,
 * when the guide can't go on.
 */
#include "game/tutorial/mission_guide.h"

#include "engine/base/task_wait.h"
#include "engine/loop/drive.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/dressup.h"
#include "game/common/home.h"
#include "game/common/mission/client_missions.h"
#include "game/core/start/game_entry.h"
#include "game/tutorial/ftue_module.h"

static bool IsDressup() { return GameStateMgr::Instance().CurState == GameStateType::Dressup; }

bool MissionGuide::IsDue(std::string_view mission) {
  return Home::IsIdle() && ClientMissions::IsInPlay(mission);
}

bool MissionGuide::IsDressing(std::string_view mission) {
  return IsDressup() && MissionAttempt::Current().id == mission;
}

// Another client's card has to go first.
static std::string NextOnTheWay(const std::string& mission) {
  // The close button shows that a card is open. If it is this mission's card the hand goes to
  // accept, otherwise to close. Without a card it goes to the row in the list, and without a list
  // to the menu.
  const std::string card = "ActivityMainView/card/", row = "ActivityMainView/MissionItemView/accept";
  if (Drive::FindVisible(card + "close"))
    return card + (ClientMissions::IsOnCard(mission) ? "accept" : "close");
  return Drive::FindVisible(row) ? row : "MenuView/Mission";
}

// The mission is taken by value, so it lives in the coroutine's frame; the lambdas below refer to
// it across the wait.
Task<> MissionGuide::UntilCard(FTUEUI& screen, std::string mission) {
  // An event that she opens before has a guide of its own.
  const auto isCalled = [] { return !Home::IsIdle() && GameEntry::GetModule<FTUEModule>().IsAnotherDue(); };
  co_await screen.HelpUntil(
      [&] {
        return IsDressing(mission) || ClientMissions::IsOnCard(mission) ||
               ClientMissions::IsPassed(mission) || isCalled();
      },
      [&] { return NextOnTheWay(mission); });
  // The wait has several ends, so the reason is asked again. The exception leaves the calling
  // guide as well, since none of the guides catches it.
  if (isCalled()) throw GuideLater();
}

Task<bool> MissionGuide::UntilDressing(FTUEUI& screen, std::string mission) {
  const Ref<FTUEUI> self = &screen;
  co_await screen.HelpUntil([&] { return IsDressing(mission) || ClientMissions::IsPassed(mission); },
                            [&] { return NextOnTheWay(mission); });
  // The wait also ends when the mission is passed, and the screen may be gone by then. Either way
  // there is nobody to dress.
  if (!self || !IsDressing(mission)) co_return false;
  GameEntry::GetModule<FTUEModule>().OnClientCame();
  // Not earlier, because the way here leads through the home and the missions, outside the dress
  // view.
  self->StayIn(GameStateType::Dressup);
  const bool isReady = co_await self->Until("DressView/kinds");
  co_return isReady;
}

// An open popup comes before the hint. After that, no piece means the look can be submitted, and a
// button has to be tapped before its piece. A piece with no button is pointed at itself, or at its
// action if it is worn already.
std::string MissionGuide::NextThing() {
  const DressupHint next = Dressup::Hint();
  if (Drive::FindVisible("popup_dressup_buy")) return "popup_dressup_buy/buyButton";
  if (Drive::FindVisible("popup_starup"))
    return next.isWorn ? "popup_starup/_mButtonStarUp" : "popup_starup/_mButtonClose";
  if (next.piece.empty()) return "DressView/submit";
  if (!next.button.empty()) return "DressView/" + next.button;
  return FTUEUI::Piece(next.piece) + (next.isWorn ? "/action" : "");
}

// Any way out of the dress view ends this, judged or not, so callers can't tell the two apart.
Task<> MissionGuide::UntilJudged(FTUEUI& screen) {
  co_await screen.HelpUntil([] { return !IsDressup(); }, NextThing);
}
