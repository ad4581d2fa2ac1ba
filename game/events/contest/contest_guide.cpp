// Her first contest: she is led to the runway, and her energy for it is a present. Back on the page she learns what goes on
// while the others vote, and what only rubies buy.
#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/scene/scene_object.h"
#include "game/common/activities.h"
#include "game/common/features.h"
#include "game/common/home.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/events/contest/contest_main_control.h"
#include "game/events/contest/contest_module.h"
#include "game/events/contest/contest_select_pose_view.h"
#include "game/events/free_gift_popup.h"
#include "game/items/catalogue/prop_id.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/level_reward.h"
#include "game/tutorial/mission_guide.h"
#include "game/tutorial/step_reports.h"

constexpr StepReport told{"Tutorial Fashion Contest"};
static const char* const poster = "ContestPreviewPopup/goBtn";
static const char* const card = "ContestItemView";
static const char* const enter = "ContestMissionInfoView/accetpButton";
static const char* const claim = "ContestRewardUI/loseClaimBtn";
static const char* const submit = "ContestRunwayView/m_BtnSubmit";

static ContestModule& Contests() { return GameEntry::GetModule<ContestModule>(); }
static ContestGuideStep Step() { return Contests().GuideStep(); }
static bool IsShown(const char* thing) { return FTUEUI::FindThing(thing) != nullptr; }
static bool IsDressing() { return GameStateMgr::Instance().CurState == GameStateType::Dressup; }

// ---- to the runway

static bool IsDue() {
  // The comparison relies on the order of the steps in the enum. Any step before Collection
  // counts, so a guide that was broken off halfway can start again. A ready contest is required
  // because the guide leads to one and takes the amount of the present from it.
  return Contests().IsOpen() && Step() < ContestGuideStep::Collection && (IsShown(poster) || IsShown(card)) &&
         !Contests().In(ContestMissionState::Ready).empty();
}
static bool IsPast() { return Step() >= ContestGuideStep::Collection; }

static Task<> PresentEnergy(FTUEUI& screen) {
  const Ref<FTUEUI> self = &screen;
  const ContestModule::Contests open = Contests().In(ContestMissionState::Ready);
  if (open.empty()) co_return;
  // The present is exactly the cost of the first ready contest, enough to enter that one.
  const RewardConfig energy{std::string(PropID::Energy), open.front()->Config().cost};
  // The popup is kept as a task and awaited only at the end, because the guide has to point at its
  // claim button while it is still open. The callback moves the guide on to JoinContest, after
  // which Run skips the introduction.
  const Task<> present = FreeGiftPopup::Open(
      "ui/ContestRewardUI", energy, [] { Contests().ChangeGuideStep(ContestGuideStep::JoinContest); });
  told(10);
  co_await self->Until(claim);
  told(11);
  if (self) co_await self->Point(claim);
  co_await present;
}

static Task<> LeadToContest(FTUEUI& screen) {
  // Only the very first step is moved on. A guide that comes back at FeedInfo must not be set back
  // to FeedItem.
  if (Step() == ContestGuideStep::None) Contests().ChangeGuideStep(ContestGuideStep::FeedItem);
  told(3);
  co_await screen.Say("txt_Contest_FTUE_101", "ActivityMainView/contestTab");
  told(4);
  co_await screen.Say("txt_Contest_FTUE_102", card);
  told(5);
  co_await screen.Point(std::string(card) + "/accetpButton", "txt_Contest_FTUE_103");
  told(6);
}

static Task<> ExplainContest(FTUEUI& screen) {
  Contests().ChangeGuideStep(ContestGuideStep::FeedInfo);
  told(7);
  co_await screen.Say("txt_Contest_FTUE_201", "ContestMissionInfoView/m_RequirementUI");
  told(8);
  co_await screen.Say("txt_Contest_FTUE_202", "ContestMissionInfoView/rewards");
  told(9);
  co_await screen.Say("txt_Contest_FTUE_203", "MenuRoleView/Energy");
  co_await PresentEnergy(screen);
}

// Names the thing to press next, judged by what is on the screen. The entry and submit buttons
// come first wherever they are shown; outside the dressing room the way leads back to the card.
// While posing, a pose must be chosen before the submit button is pointed at; while dressing, the
// ordinary mission guide decides.
static std::string NextOnTheWay() {
  for (const char* thing : {enter, submit})
    if (IsShown(thing)) return thing;
  if (!IsDressing()) return std::string(card) + "/accetpButton";
  const bool isPosing = IsShown("ContestSelectPose");
  if (isPosing && ContestSelectPoseView::chosen.empty()) return "ContestSelectPose/pose[3]";
  return isPosing ? "DressView/submit" : MissionGuide::NextThing();
}

static Task<> Run(FTUEUI& screen) {
  // The screen may go away during any wait, so self is tested again after each one before it is
  // used.
  const Ref<FTUEUI> self = &screen;
  if (IsShown(poster)) co_await screen.Point(poster);
  if (self) co_await self->Until(card);
  if (!self) co_return;
  self->StayOn(FTUEUI::FindThing("ActivityMainView"));
  // Until the energy has been given, both explanations are played from the start, whichever of the
  // earlier steps was reached. From JoinContest on she is only helped along.
  if (Step() < ContestGuideStep::JoinContest) {
    co_await LeadToContest(screen);
    if (!self || !co_await self->Until(enter)) co_return;
    co_await ExplainContest(screen);
    if (!self) co_return;
    co_await self->Point(enter);
  }
  // The way now leads off the contest page into the dressing room, so the hold set by StayOn has
  // to be lifted.
  if (self) self->StayAnywhere();
  // An idle home also ends the waits below: she has broken off, and there is nothing left to point
  // at.
  const auto isOver = [] { return IsPast() || Home::IsIdle(); };
  const auto isCalled = [] { return IsDressing() || IsShown("DialogPlayer"); };
  // The help is cut into three waits so that progress can be reported in between: until a dialogue
  // or dressing begins, until the submit button is there, and until it is over. The same function
  // finds the next thing in all three.
  if (self) co_await self->HelpUntil([=] { return isOver() || isCalled(); }, NextOnTheWay);
  if (isCalled()) told(12);
  if (self) co_await self->HelpUntil([=] { return isOver() || IsShown(submit); }, NextOnTheWay);
  if (IsShown(submit)) told(13);
  if (self) co_await self->HelpUntil(isOver, NextOnTheWay);
  // The waits may have ended at home without the step being reached. A plain return would then
  // look like a finished guide.
  if (!IsPast()) throw GuideLater();  // she hasn't walked yet
}
static const bool isRegistered = Registry<Guide>::Add({"ContestGuide", IsDue, IsPast, Run, true});

// ---- while the others vote

static bool IsBack() { return Step() == ContestGuideStep::Collection && IsShown(card); }
static bool IsOver() { return Step() == ContestGuideStep::Finish; }

// The card of the contest in which she has walked; empty when there is none.
static std::string CardInVoting() {
  // Cards are numbered from 1, and the first number without a card ends the search. If the third
  // card is the first one in voting, the result is "ContestItemView[3]".
  for (int i = 1;; ++i) {
    const std::string path = Format("{0}[{1}]", card, i);
    const SceneObject* found = FTUEUI::FindThing(path);
    if (!found) return {};
    if (found->Get<ContestMissionItemView>()->Contest()->State() == ContestMissionState::InVoting)
      return path;
  }
}

static Task<> TellOfVotes(FTUEUI& screen) {
  const Ref<FTUEUI> self = &screen;
  if (FTUEUI::FindThing(CardInVoting())) {
    told(14);
    co_await self->Say("txt_Contest_FTUE_303", CardInVoting());
  }
  if (!self) co_return;
  told(15);
  co_await self->Say("txt_Contest_FTUE_401", "ActivityMainView/m_CollectionView");
  if (!self) co_return;
  told(16);
  co_await self->Say("txt_Contest_FTUE_402", "ActivityMainView/m_CollectionView");
  // Set only after the last words. If the screen goes away earlier, the step stays at Collection
  // and this guide is due again.
  Contests().ChangeGuideStep(ContestGuideStep::Finish);
}
static const bool isSecondRegistered =
    Registry<Guide>::Add({"ContestGuideVotes", IsBack, IsOver, TellOfVotes, true});

// ---- not in the list of guides: the page opens by itself, and she looks around there until she enters a contest

static int OpenLevel() { return Features::OpenLevel(FeatureID::FashionContest); }
static bool HasEntered() {
  return std::ranges::any_of(Contests().All(), [](const auto& contest) { return contest->Data().costed; });
}
static bool IsJustOpen() { return Home::IsIdle() && Contests().IsOpen() && LevelReward::IsPast(OpenLevel()); }
// If the contests open at level 10, this is true from level 11 on, whether or not she has entered
// one.
static bool IsBeyond() { return GameEntry::GetModule<StylistXpControl>().Level() > OpenLevel(); }

static std::string NextToContest() {
  // Looks from the innermost place outwards: the entry button of an open contest, then the card,
  // then the button on the map. So she is led back even after she has left the page.
  if (IsShown(enter)) return enter;
  return IsShown(card) ? std::string(card) + "/accetpButton" : "MapBtnManagerView/Contest";
}

static Task<> ShowPage(FTUEUI& screen) {
  Activities::Open(ActivityType::Contest);
  co_await screen.HelpUntil(HasEntered, NextToContest);
}
static const bool isThirdRegistered =
    Registry<Guide>::Add({"DirectorNode_Step_FashionContest", IsJustOpen, IsBeyond, ShowPage});
