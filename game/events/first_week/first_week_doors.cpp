// The ways to the first week: it opens by itself once in each run of the game, has a button at home, and its pieces lead to
// it wherever clothes are shown. In the evening her phone speaks of the present that waits.
#include "game/common/home.h"
#include "game/common/home_doors.h"
#include "game/common/reminders.h"
#include "game/core/basics/game_day.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_mission_kinds.h"
#include "game/events/first_week/first_week.h"
#include "game/events/first_week/first_week_popup.h"

static SevenDayModule& Week() { return GameEntry::GetModule<SevenDayModule>(); }

static Task<PopupShowResult> ShowToday() {
  if (HomePopups::WasShown("First_Week_Login") || !Week().IsCanClaim()) co_return PopupShowResult::NotShow;
  const bool isFirst = Week().IsPopGuide();
  const PopupShowResult result = co_await HomeDoors::Open("SevenDay");
  if (isFirst && result == PopupShowResult::Ended)  // now she knows what her phone could tell her about
    co_await HomePopups::RunOne("RequestNotificationPermission_InActive", SingleShowMode::Force);
  co_return result;
}

static Task<PopupShowResult> Show(std::string source) {
  co_return co_await SevenDayPopup::Show(std::move(source)) ? PopupShowResult::Ended
                                                            : PopupShowResult::NotShow;
}

static const bool hasDoor = HomeDoors::Register(
    {.name = "SevenDay",
     .isOn = [] { return Week().IsOpen(); },
     .open = &Show,
     .isKnown =
         [] { return &GameEntry::GetModule<StorageManager>().StorageData().sevenDayData->isButtonFlyPlayed; },
     .popup = "First_Week_Login",
     .introduce = &ShowToday,
     .hasDot = [] { return Week().IsCanClaim(); },
     .isDoneToday = [] { return !Week().IsCanClaim(); },
     .pieces = {.isActive = [](std::string_view id) { return Week().HasPiece(id) && Week().IsOpen(); },
                .isHidingPieces = true,
                .isGiving = true},
     .source = "requiredClick"});

static void Go() {
  if (!Week().IsOpen()) return Home::Open(GameStateType::Home);
  HomeDoors::Open("SevenDay", "requiredClick").Forget();
}
static const bool isWay = Registry<EventTaskWay>::Add(
    {.type = EEventMisType::ClaimFirstWeekReward, .go = &Go, .value = [] { return Week().Day() - 1; }});

// Today's evening is too late to speak of when she has taken today's present, or the evening has begun.
static void AddPresent(ReminderList& list) {
  if (!Week().IsOpen()) return;
  const bool isTomorrow = list.now.Hour() > 19 || !Week().IsCanClaim();
  list.AddEvenings("txt_Notification_001", isTomorrow ? GameDay::Next() : GameDay::Start(),
                   list.now.AddDays(7), true);
}
static const bool isReminderRegistered = Registry<Reminder>::Add({"SevenDay", AddPresent});
