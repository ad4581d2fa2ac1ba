// Her first look explains itself: what it is, how much is hers, what a task brings. And once more when the first one is done.
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "game/common/features.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_item_view.h"
#include "game/events/game_event_manager.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/level_reward.h"
#include "game/tutorial/step_reports.h"

constexpr StepReport told{"Tutorial step GTL"};
static const std::string page = "GTLEventInfoPop/";

static GTLGuideStep Step() { return GetTheLookModule::Read().guideStep; }

static bool IsOnFirstPage() {
  const GTLEvent* look = GetTheLookModule::Get().Current();
  // The explanations belong to the first look while it is active, and the page must be open, which
  // is told by its task row being found.
  return look && look->Row().index == 1 && look->state() == EventState::Active &&
         FTUEUI::FindThing(page + "task");
}

static Task<> Explain(FTUEUI& screen) {
  screen.StayOn(FTUEUI::FindThing("GTLEventInfoPop"));
  told(3);
  told(4);
  co_await screen.Say("txt_FTUE_Step12_001", page + "story");
  told(5);
  co_await screen.Say("txt_FTUE_Step12_005", page + "voucher");
  told(6);
  co_await screen.Say("txt_FTUE_Step12_002", page + "task");
  // Saved before the go button is pointed at. If she leaves at that point, the texts above are not
  // due again.
  GetTheLookModule::Edit().guideStep = GTLGuideStep::Claim;
  // With a reward to claim, pointing at the go button would lead her away from it. The step is
  // Claim now, which is what GTL_Guide_Claim waits for.
  if (FTUEUI::FindThing(page + "claim") || !FTUEUI::FindThing(page + "goBtn"))
    co_return;  // there is better to do
  told(7);
  co_await screen.Point(page + "goBtn", "txt_FTUE_Step12_003");
}
// Both conditions compare steps by order, so the order of the values in GTLGuideStep matters. A
// LastIndex above 1 settles the guide without its having been shown.
static const bool hasExplanation = Registry<Guide>::Add(
    {"GTL_Guide", [] { return Step() < GTLGuideStep::Claim && IsOnFirstPage(); },
     [] { return Step() >= GTLGuideStep::Claim || GetTheLookModule::Get().LastIndex() > 1; }, &Explain,
     true});

static Task<> ShowClaim(FTUEUI& screen) {
  screen.StayOn(FTUEUI::FindThing("GTLEventInfoPop"));
  co_await screen.Point(page + "claim", "txt_FTUE_Step12_004");
  // Set after Point has returned; if the guide breaks off before that, the step stays at Claim and
  // the hint can come again.
  GetTheLookModule::Edit().guideStep = GTLGuideStep::Finish;
}
static const bool hasClaim = Registry<Guide>::Add(
    {"GTL_Guide_Claim",
     [] { return Step() == GTLGuideStep::Claim && IsOnFirstPage() && FTUEUI::FindThing(page + "claim"); },
     [] { return Step() == GTLGuideStep::Finish || GetTheLookModule::Get().LastIndex() > 1; }, &ShowClaim,
     true});

// Whoever has the level finds the way from the missions' panel to the look.
static std::string Card() {
  // Cards are numbered from 1 without gaps, so the first path that finds nothing ends the search
  // with an empty string. If the look is on the second card, the result is
  // "ActivityMainView/EventItemView[2]".
  for (int i = 1;; ++i) {
    const std::string path = Format("ActivityMainView/EventItemView[{0}]", i);
    const SceneObject* card = FTUEUI::FindThing(path);
    if (!card) return {};
    if (card->Get<EventItemView>()->eventData.Get() == GetTheLookModule::Get().Current()) return path;
  }
}

static Task<> LeadToCard(FTUEUI& screen) {
  // The screen can go away during the wait below, so this reference is checked before screen is
  // used again.
  const Ref<FTUEUI> self = &screen;
  if (const GTLEvent* look = GetTheLookModule::Get().Current())
    GameEntry::GetModule<GameEventManager>().OpenEventList(look->eventId());  // it may lie further down
  co_await Seconds(0.5f);
  // Looked up after the wait, because opening the list may have changed which cards are there.
  const std::string card = Card();
  if (!self || card.empty()) co_return;
  co_await screen.Point(card + "/btn");
  told(4);
}
static const bool hasWay =
    Registry<Guide>::Add({"DirectorNode_Step_GTL",
                          [] {
                            // The card must be on the panel already, since LeadToCard has nothing
                            // to point at otherwise.
                            return LevelReward::IsPast(Features::OpenLevel(FeatureID::GTL)) &&
                                   GetTheLookModule::Get().Current() && !Card().empty();
                          },
                          [] { return Step() >= GTLGuideStep::Claim; }, &LeadToCard});
