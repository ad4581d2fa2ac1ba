#include "game/tutorial/mission_guide.h"

#include "engine/base/task_wait.h"
#include "engine/loop/drive.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/dressup.h"
#include "game/common/home.h"
#include "game/common/mission/client_missions.h"

static bool IsDressup() { return GameStateMgr::Instance().CurState == GameStateType::Dressup; }

bool MissionGuide::IsDue(std::string_view mission) {
  return Home::IsIdle() && ClientMissions::IsInPlay(mission);
}

bool MissionGuide::IsDressing(std::string_view mission) {
  return IsDressup() && MissionAttempt::Current().id == mission;
}

static const char* const accept = "ActivityMainView/card/accept";

static std::string NextOnTheWay() {
  for (const char* place : {accept, "ActivityMainView/MissionItemView/accept"})
    if (Drive::FindVisible(place)) return place;
  return "MenuView/Mission";
}

Task<> MissionGuide::UntilCard(FTUEUI& screen) {
  co_await screen.HelpUntil([] { return IsDressup() || Drive::FindVisible(accept); }, NextOnTheWay);
}

Task<bool> MissionGuide::FindClient(FTUEUI& screen) {
  const Ref<FTUEUI> self = &screen;
  co_await screen.HelpUntil(IsDressup, NextOnTheWay);
  if (!self) co_return false;
  co_return co_await UntilDressing(*self);
}

Task<bool> MissionGuide::UntilDressing(FTUEUI& screen) {
  const Ref<FTUEUI> self = &screen;
  co_await Until([self] { return !self || IsDressup() || Home::IsIdle(); });
  if (!self || !IsDressup()) co_return false;
  self->StayIn(GameStateType::Dressup);
  const bool isReady = co_await self->Until("DressView/kinds");
  co_return isReady;
}

std::string MissionGuide::NextThing() {
  const DressupHint next = Dressup::Hint();
  if (next.piece.empty()) return "DressView/submit";
  return next.button.empty() ? FTUEUI::Piece(next.piece) : "DressView/" + next.button;
}

Task<> MissionGuide::UntilJudged(FTUEUI& screen) {
  co_await screen.HelpUntil([] { return !IsDressup(); }, NextThing);
}
