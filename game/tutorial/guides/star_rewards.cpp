// What each star of a mission brings, told on a client's card. Her score is followed to the thanks.
#include "game/common/home.h"
#include "game/common/mission/client_missions.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/mission_guide.h"
#include "game/tutorial/step_reports.h"

// Explains the star rewards on the card of mission "0009" and stays with the player until she is
// home again. Run sends the steps it leads itself, 1 and 4 to 6, while Follow sends the others as
// the game announces them. Both use the same report, so their numbers interleave.
constexpr StepReport told{"Tutorial step Scoring"};
static const char* const mission = "0009";

static bool IsDue() { return MissionGuide::IsDue(mission); }
static bool IsPast() { return ClientMissions::IsPassed(mission); }

static void Follow(FTUEUI& screen) {
  GlobalEvent::AddEvent("FTUE_EVENT_TRIGGER", &screen, [](const Arguments& moment) {
    constexpr std::pair<EFtueTriggerType, int> steps[] = {
        {EFtueTriggerType::ClientRewardPopupOpen, 2}, {EFtueTriggerType::ClientRewardPopupClose, 3},
        {EFtueTriggerType::MissionStart, 7},          {EFtueTriggerType::MissionEnterDialogEnd, 8},
        {EFtueTriggerType::DressUp_SubmitClick, 9},   {EFtueTriggerType::Mission_ScoreShow, 10},
        {EFtueTriggerType::MissionRewardClaimed, 11}, {EFtueTriggerType::MissionDialogFinish, 13}};
    // One handler serves all moments: a submit click finds the fifth entry and reports 9. A
    // trigger that isn't in the table reports nothing.
    for (const auto& [trigger, step] : steps)
      if (moment.Get<EFtueTriggerType>(0) == trigger) told(step);
  });
}

static Task<> Run(FTUEUI& screen) {
  const Ref<FTUEUI> self = &screen;
  // Set up before the first wait, since the reward popup on the card can be opened while UntilCard
  // is still waiting.
  Follow(screen);
  co_await MissionGuide::UntilCard(screen, mission);
  told(1);
  // UntilCard also ends when she is dressing already; then the words about the card are skipped
  // and the guide joins her there.
  if (self && ClientMissions::IsOnCard(mission)) {
    told(4);
    co_await screen.Say("txt_FTUE_Step09_001", "ActivityMainView/card/rewards");
    told(5);
    co_await screen.Say("txt_FTUE_Step09_002", "ActivityMainView/card/rewards");
    told(6);
    co_await screen.Say("txt_FTUE_Step09_003", "ActivityMainView/card/rewards");
    co_await screen.Point("ActivityMainView/card/accept", "txt_FTUE_Step09_004");
  }
  if (!self || !co_await MissionGuide::UntilDressing(screen, mission)) co_return;
  co_await MissionGuide::UntilJudged(screen);
  if (!self) co_return;
  // UntilDressing tied the screen to the dress view. It has to be freed before the score and the
  // thanks, or steps 10 to 13 could be lost with the screen that listens for them.
  screen.StayAnywhere();
  // The empty name gives the hand nothing to point at; this only keeps the guide going until the
  // home is idle.
  co_await screen.HelpUntil([] { return Home::IsIdle(); }, [] { return std::string(); });
}
GUIDE("DirectorNode_Step9", IsDue, IsPast, Run)
