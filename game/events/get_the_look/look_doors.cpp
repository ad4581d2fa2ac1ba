// The ways to "get the look": popups and buttons at home, and its pieces wherever clothes are shown.
#include "game/common/home_doors.h"
#include "game/common/reminders.h"
#include "game/common/rewards/event_reward_settlement_pop.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/events/debug_rows.h"
#include "game/events/game_event_manager.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/events/get_the_look/look_packs.h"
#include "game/events/get_the_look/look_popups.h"
#include "game/tutorial/step_reports.h"

static GTLEvent* Look() { return GetTheLookModule::Get().Current(); }
static bool IsIn(EventState state) { return Look() && Look()->state() == state; }
// False without a look too, so a caller that has passed this check may use Look() until it next
// waits.
static bool HasMore() { return Look() && Look()->uiState() != CommonUIState::Complete; }
static constexpr StepReport told{"Tutorial step GTL"};
static void OpenPage() {
  if (Look()) GameEntry::GetModule<GameEventManager>().OpenEventExpend(Look()->eventId());
}
// Asking marks the popup as shown. It has to stay the last condition in a check, or a popup held
// back for another reason would lose its one chance.
static bool IsFirstTime(const char* popup) {
  if (HomePopups::WasShown(popup)) return false;
  HomePopups::SetShown(popup);
  return true;
}

static Task<PopupShowResult> ShowForgotten() {
  const RewardList rewards = GetTheLookModule::Get().TakeForgotten();
  if (rewards.empty()) co_return PopupShowResult::NotShow;
  co_await EventRewardSettlementPop2::Open("ui/GTL_EndRewardPopup",
                                           {.rewards = rewards, .eventExtra = "GetTheLook"});
  co_return PopupShowResult::Ended;
}
HOME_POPUP("GTL_Unclaimed_Rewards", ShowForgotten)

static Task<PopupShowResult> Show(std::string panel, std::string button) {
  // The report and the page belong to the popup's button, not to its opening, so a popup that is
  // merely shown sends no step 2 from here.
  co_return co_await SpecialCurrencyPreviewPopop::Show(std::move(panel), Look(), std::move(button), [] {
    told(2);
    OpenPage();
  });
}

static Task<PopupShowResult> ShowBegin() {
  // Three ways lead here: the home popup, the end of the teaser and the button's announcement.
  // They share previewPopupPlayed, so whichever comes first shows the popup and the others get
  // NotShow.
  if (!IsIn(EventState::Active) || !HasMore() || Look()->Bean().previewPopupPlayed)
    co_return PopupShowResult::NotShow;
  // Set before the wait below, so that a second call while the popup is open is turned away.
  Look()->Bean().previewPopupPlayed = true;
  GetTheLookModule::Edit();
  // ShowProgress asks for this same key through IsFirstTime, so it keeps quiet as long as the mark
  // stands.
  HomePopups::SetShown("GTL_Progress");  // there is none yet
  co_return co_await Show("ui/GTLActivePop", "go");
}

// How far she is, as soon as she has a piece of it.
static Task<PopupShowResult> ShowProgress() {
  // MissingPieces is GetPieces without what she owns, so equal sizes mean that she has nothing
  // yet. With 5 pieces, 5 missing show no popup and 4 missing do.
  if (!IsIn(EventState::Active) || !HasMore() ||
      Look()->MissingPieces().size() == Look()->GetPieces().size() || !IsFirstTime("GTL_Progress"))
    co_return PopupShowResult::NotShow;
  co_return co_await Show("ui/GTL_ProgressPopup", "play");
}
HOME_POPUP("GTL_Progress", ShowProgress)

static Task<PopupShowResult> ShowBeginByItself() {
  const PopupShowResult result = co_await ShowBegin();
  // Needed just when the popup was really shown; after NotShow nothing has changed for the button.
  if (result == PopupShowResult::Ended) co_await MapButtons::Refresh("GTL");  // its button comes now
  co_return result;
}
HOME_POPUP("GTL_Event_InActive", ShowBeginByItself)

static Task<PopupShowResult> ShowTeaser() {
  if (!IsIn(EventState::Teaser) || GameGlobalUtil::Now().ticks < Look()->Bean().autoOpenPopTime)
    co_return PopupShowResult::NotShow;
  // Moving the time on to the start of the event keeps the teaser from opening again before then.
  Look()->Bean().autoOpenPopTime = Look()->startTime().ticks;
  GetTheLookModule::Edit();
  co_await GTLTeaserPop::Show(Look());
  // The event may have started while the teaser was open. The state is therefore asked again, and
  // the opening popup follows directly if it is active now.
  co_return IsIn(EventState::Active) ? co_await ShowBegin() : PopupShowResult::Ended;
}
HOME_POPUP("GTL_Event_Teaser", ShowTeaser)

static Task<PopupShowResult> ShowLastChance() {
  // The key is spent by the last condition, after the phase and the missing pieces have been
  // checked.
  if (!IsIn(EventState::EndOfSale) || !HasMore() || !IsFirstTime("GTL_Event_End"))
    co_return PopupShowResult::NotShow;
  co_return co_await SpecialCurrencyPreviewPopop::Show("ui/GTLEndOfPop", Look(), "go", &OpenPage);
}
HOME_POPUP("GTL_Event_End", ShowLastChance)

static DateTime EndOfPhase() {
  if (!Look()) return DateTime();
  // The last sale has an end of its own, later phases aside; in the other phases the countdown
  // runs to the end of the event proper.
  return IsIn(EventState::EndOfSale) ? Look()->saleOfEndTime() : Look()->endTime();
}

static bool IsGiving(std::string_view piece) {
  // A piece counts in the active phase, where a task brings it, and in the last sale, where it can
  // be bought. Teaser and finished looks give nothing.
  return Look() && Look()->HasPiece(piece) && (IsIn(EventState::Active) || IsIn(EventState::EndOfSale));
}

// Registered once at start-up, before any look need exist. The callbacks therefore fetch the
// current look at each call and have an answer for null, instead of keeping a pointer to an event
// that may be over.
static const bool hasDoor = HomeDoors::Register(
    {.name = "GTL",
     .isOn = [] { return HasMore() && (IsIn(EventState::Active) || IsIn(EventState::EndOfSale)); },
     .go = &OpenPage,
     .isKnown = [] { return Look() ? &Look()->Bean().isPlayedBtnAni : nullptr; },
     .announce = &ShowBegin,
     .hasDot = [] { return Look() && Look()->HasUnclaimed(); },
     .endTime = &EndOfPhase,
     .pieces = {.name = "GetTheLook", .isActive = &IsGiving, .isGiving = true},
     .report = "gtl_icon",
     .location = "home icon"});

static Task<PopupShowResult> ShowPacks(std::string source) {
  // Show waits until the popup is closed, so Ended is reported after that and not when it opens.
  co_await LookPacks::Show(std::move(source));
  co_return PopupShowResult::Ended;
}

// The shop has its own door beside the one of the page, with its own flag in the bean for the
// button's first appearance, and it follows LookPacks::AreOnSale rather than the event's state
// alone.
static const bool hasShop =
    HomeDoors::Register({.name = "GTLShop",
                         .isOn = &LookPacks::AreOnSale,
                         .open = &ShowPacks,
                         .isKnown = [] { return Look() ? &Look()->Bean().isShopBtnPlayedAni : nullptr; },
                         .popup = "GTL_Pack_InActive",
                         .endTime = [] { return Look() ? Look()->endTime() : DateTime(); },
                         .report = "gtl_shop_icon",
                         .location = "home icon"});

// Something waits in its page.
static const bool hasReminder =
    Registry<Reminder>::Add({"GetTheLook", [](ReminderList& list) {
                               // IsIn is false without a look, so the later calls on Look() are
                               // reached with one present. Here the last sale is left out:
                               // reminders run up to endTime.
                               if (IsIn(EventState::Active) && HasMore() && Look()->HasUnclaimed())
                                 list.AddEvenings("txt_Notification_001", list.now, Look()->endTime(), false);
                             }});

static void Restart(int lastIndex) {
  // The index is reset before the manager checks its events, so that the check works with the new
  // value. The button passes 0, the number row whatever was entered.
  GetTheLookModule::Get().ResetForDebugging(lastIndex);
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
}
static void FinishTask() {
  // FinishTaskForDebugging picks the first task that is Ready; without a look the button does
  // nothing.
  if (GTLEvent* look = GetTheLookModule::Get().Current()) look->FinishTaskForDebugging();
}
static const bool hasDebugRows = Registry<EventDebugRows>::Add(
    {"GetTheLook", [](DebugRows& rows) {
       rows.AddButtons("Get the look",
                       {{"Finish a task", &FinishTask},
                        {"Reset GTL Data", [] { Restart(0); }},
                        {"StepGo", [] { GetTheLookModule::Edit().guideStep = GTLGuideStep::TapGo; }},
                        {"StepClaim", [] { GetTheLookModule::Edit().guideStep = GTLGuideStep::Claim; }}});
       rows.AddNumber("Look last index", [] { return GetTheLookModule::Get().LastIndex(); }, &Restart);
     }});
