// The ways to the first week: it opens by itself once in each run of the game, has a button at home, and its pieces lead to
// it wherever clothes are shown. In the evening her phone speaks of the present that waits.
#include "game/common/dress_shops.h"
#include "game/common/home.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/common/reminders.h"
#include "game/core/basics/game_day.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_mission_kinds.h"
#include "game/events/first_week/first_week.h"
#include "game/events/first_week/first_week_popup.h"

static SevenDayModule& Week() { return GameEntry::GetModule<SevenDayModule>(); }

static constexpr const char* popupName = "First_Week_Login";

static Task<PopupShowResult> ShowToday() {
  if (HomePopups::WasShown(popupName) || !Week().IsCanClaim()) co_return PopupShowResult::NotShow;
  HomePopups::SetShown(popupName);
  const bool isFirst = Week().IsPopGuide();
  if (!co_await SevenDayPopup::Show("auto")) co_return PopupShowResult::NotShow;
  if (isFirst)  // now she knows what her phone could tell her about
    co_await HomePopups::RunOne("RequestNotificationPermission_InActive", SingleShowMode::Force);
  co_return PopupShowResult::Ended;
}
HOME_POPUP(popupName, ShowToday)

static void Open() { SevenDayPopup::Show("requiredClick").Forget(); }

static const bool isWay =
    EventTaskWays::Register({.type = EEventMisType::ClaimFirstWeekReward,
                             .go = [] { Week().IsOpen() ? Open() : Home::Open(GameStateType::Home); },
                             .value = [] { return Week().Day() - 1; }});

// The button comes once she knows what is behind it.
static const bool isButtonRegistered = MapButtons::Register(
    {.name = "SevenDay",
     .path = [] { return std::string("ui/SevenDayMapButton"); },
     .isDue = [] { return Week().IsOpen() && (!Week().IsPopGuide() || HomePopups::WasShown(popupName)); },
     .onClick = &Open,
     .hasDot = [] { return Week().IsCanClaim(); },
     .isNew = [] { return Week().IsNeedFlyIcon; },
     .markSeen = [] { Week().IsNeedFlyIcon = false; }});

static bool IsGiving(std::string_view dressId) { return Week().HasPiece(dressId) && Week().IsOpen(); }
static bool ShowDayOf(std::string_view dressId) {
  if (!IsGiving(dressId)) return false;
  Open();
  return true;
}
static const bool isShopRegistered = DressShops::Register(
    {.place = DressShop::SevenDay, .isActive = IsGiving, .showPopup = ShowDayOf, .isHidingPieces = true});

// Today's evening is too late to speak of when she has taken today's present, or the evening has begun.
static void AddPresent(ReminderList& list) {
  if (!Week().IsOpen()) return;
  const bool isTomorrow = list.now.Hour() > 19 || !Week().IsCanClaim();
  list.AddEvenings("txt_Notification_001", isTomorrow ? GameDay::Next() : GameDay::Start(),
                   list.now.AddDays(7), true);
}
static const bool isReminderRegistered = Reminders::Register(Reminders::SevenDays, AddPresent);
