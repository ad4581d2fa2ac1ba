// Her first look explains itself: what it is, how much is hers, what a task brings. And once more when the first one is done.
#include "game/events/get_the_look/get_the_look.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/step_reports.h"

constexpr StepReport told{"Tutorial step GTL"};
static const std::string page = "GTLEventInfoPop/";

static GTLGuideStep Step() { return GetTheLookModule::Read().guideStep; }

static bool IsOnFirstPage() {
  const GTLEvent* look = GetTheLookModule::Get().Current();
  return look && look->Row().index == 1 && look->state() == EventState::Active &&
         FTUEUI::FindThing(page + "task");
}

static Task<> Explain(FTUEUI& screen) {
  GetTheLookModule::Edit().guideStep = GTLGuideStep::Claim;
  told(3);
  told(4);
  co_await screen.Say("txt_FTUE_Step12_001", page + "story");
  told(5);
  co_await screen.Say("txt_FTUE_Step12_005", page + "voucher");
  told(6);
  co_await screen.Say("txt_FTUE_Step12_002", page + "task");
  if (FTUEUI::FindThing(page + "claim") || !FTUEUI::FindThing(page + "goBtn"))
    co_return;  // there is better to do
  told(7);
  co_await screen.Point(page + "goBtn", "txt_FTUE_Step12_003");
}
static const bool hasExplanation = Guide::Register(
    {"GTL_Guide", [] { return Step() < GTLGuideStep::Claim && IsOnFirstPage(); },
     [] { return Step() >= GTLGuideStep::Claim || GetTheLookModule::Get().LastIndex() > 1; }, &Explain});

static Task<> ShowClaim(FTUEUI& screen) {
  GetTheLookModule::Edit().guideStep = GTLGuideStep::Finish;
  co_await screen.Point(page + "claim", "txt_FTUE_Step12_004");
}
static const bool hasClaim = Guide::Register(
    {"GTL_Guide_Claim",
     [] { return Step() == GTLGuideStep::Claim && IsOnFirstPage() && FTUEUI::FindThing(page + "claim"); },
     [] { return Step() == GTLGuideStep::Finish || GetTheLookModule::Get().LastIndex() > 1; }, &ShowClaim});
