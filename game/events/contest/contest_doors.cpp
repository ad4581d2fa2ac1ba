// The ways to the contests: their button and their results at home, their tab, and what the phone tells.
#include "game/assets/game/game_asset_util.h"
#include "game/common/activities.h"
#include "game/common/asset_moments.h"
#include "game/common/features.h"
#include "game/common/home_doors.h"
#include "game/common/reminders.h"
#include "game/common/rewarded_video/event_videos.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/contest/contest_analytics.h"
#include "game/events/contest/contest_module.h"
#include "game/events/contest/contest_multi_rank_popup.h"
#include "game/events/contest/contest_rank_popup.h"
#include "game/events/event_mission_kinds.h"
#include "game/items/catalogue/prop_id.h"

static ContestModule& Contests() { return GameEntry::GetModule<ContestModule>(); }

// These registrations run during static initialization. The lambdas put off each module lookup
// until somebody calls them. isKnown hands out the address of the saved flag, not a copy of its
// value.
static const bool hasDoor = HomeDoors::Register(
    {.name = "Contest",
     .isOn = [] { return Contests().IsOpen(); },
     .go =
         [] {
           ContestAnalytics::SendHomeButton();
           Activities::Open(ActivityType::Contest);
         },
     .isKnown =
         [] { return &GameEntry::GetModule<StorageManager>().StorageData().contestSaveData->playedIcon; },
     .hasDot = [] { return Contests().HasNew(); }});

static const bool isWay =
    Registry<EventTaskWay>::Add({.type = EEventMisType::CompleteContest,
                                 .feature = FeatureID::FashionContest,
                                 .name = "txt_Activity_Event_GTL01_UnlockInfor_002",
                                 .go = [] { Activities::Open(ActivityType::Contest); }});

// Unlike the door above, which has isOn for it, this dot must test for itself whether the contests
// are open.
static const bool hasDot = Registry<ActivityDot>::Add(
    {ActivityType::Contest, [] { return Contests().IsOpen() && Contests().HasNew(); }});

static const bool areRubiesKnown = Registry<EventCurrency>::Add(
    {.id = PropID::ContestCurrency, .isOpen = [] { return Contests().IsOpen(); }});

static Task<PopupShowResult> ShowResults() {
  // Tick comes before the list is taken, so that a contest it completes is already among the ended
  // ones.
  Contests().Tick();
  Contests().ReportAvailable();
  const ContestModule::Contests ended = Contests().In(ContestMissionState::Complete);
  // Several ended contests share one popup, a single one gets its own, and with none nothing opens
  // and the result is NotShow.
  const bool isShown = ended.size() > 1    ? co_await ContestMultiRankPopup::Show(ended)
                       : ended.size() == 1 ? co_await ContestRankPopup::Show(ended.front(), true)
                                           : false;
  co_return isShown ? PopupShowResult::Ended : PopupShowResult::NotShow;
}
HOME_POPUP("Fashion_Contest_Leaderboard", ShowResults)

// As soon as the votes are in; what ends at night waits until the morning.
static void Remind(ReminderList& list) {
  constexpr int morning = 8, evening = 20;
  // Largest serves as "none found". Votes that are already over are skipped, and the earliest of
  // the others wins; if none is left, no reminder is added.
  DateTime first = DateTime::Largest();
  for (const Ref<ContestMission>& contest : Contests().All())
    if (contest->VoteEnd() > list.now) first = std::min(first, contest->VoteEnd());
  if (first == DateTime::Largest()) return;
  // Midnight of the day on which the vote ends, plus eight hours. This is the morning of that same
  // day, so an evening end needs one day more.
  const DateTime inTheMorning = first.Date() + TimeSpan::FromHours(morning);
  // A vote that ends at 21:30 is told at 8:00 the next day, one that ends at 3:00 at 8:00 the same
  // day, and one that ends at 14:15 at that very minute. 20:00 sharp already counts as evening,
  // while 8:00 sharp is left as it is.
  list.AddExactly("txt_Notification_005", first.Hour() >= evening  ? inTheMorning.AddDays(1)
                                          : first.Hour() < morning ? inTheMorning
                                                                   : first);
}
static const bool isReminding = Registry<Reminder>::Add({"FashionContest", &Remind});

// fromLevel lies three levels before the contests open: if they open at level 10, it gives 7. It
// is a lambda so that the level is looked up when needed and not during static initialization.
static const bool areAssetsFetched = Registry<FeatureAssets>::Add(
    {.groupId = GameAssetUtil::GenerateFashionContestAssetGroupId(),
     .catalogueGroups = {GameAssetUtil::AA_GROUP_FASHION_CONTEST},
     .priority = GameAssetUtil::GenerateFashionContestAssetPriority(),
     .interactionId = GameAssetUtil::INTERACTION_SHOW_FASHION_CONTEST,
     .fromLevel = [] { return Features::OpenLevel(FeatureID::FashionContest) - 3; }});
