// The ways to the Look of the Day: its button, its popups and its banner at home, and what the phone tells in the evening.
#include "engine/base/type_info.h"
#include "game/assets/game/game_asset_util.h"
#include "game/common/analytics/mission_start.h"
#include "game/common/asset_moments.h"
#include "game/common/features.h"
#include "game/common/home_doors.h"
#include "game/common/reminders.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/ac_notification.h"
#include "game/events/challenge/challenge_manager.h"
#include "game/events/challenge/challenge_preview_popup.h"
#include "game/events/challenge/challenge_rank_popup.h"
#include "game/events/event_mission_kinds.h"
#include "game/events/game_event_manager.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ChallengePreviewPopup)

static ChallengeManager& Challenge() { return GameEntry::GetModule<ChallengeManager>(); }

// A ranking that is waiting goes before everything else: it needs a day whose time is up, and the
// popup then stands in for the event page. Without a ranking and without a day, nothing opens.
static void OpenDay() {
  if (Challenge().HasRanking()) return ChallengeRankPopup::Show().Forget();
  if (!Challenge().Current()) return;
  GameEntry::GetModule<GameEventManager>().OpenEventExpend(Challenge().Current()->eventId());
}

// The start location is set before the page opens, so that a battle begun from there is counted as
// begun at home. The button and the banner both come through here.
static void OpenDayFromHome() {
  MissionStart::From(AnalyticsKey::Location_MainScene);
  OpenDay();
}

// ---- its button

static const bool hasDoor = HomeDoors::Register(
    {.name = "Challenge",
     .isOn = [] { return Challenge().IsOpen() && Challenge().Current(); },
     .go = &OpenDayFromHome,
     .isKnown =
         [] {
           return &GameEntry::GetModule<StorageManager>().StorageData().challengeSaveData->isPlayedBtnAni;
         },
     .hasDot =
         [] {
           // No dot while a ranking waits. Otherwise a theme she has not looked at sets it, or an
           // unlocked battle she has not seen; HasNewBattle is false while a wait still runs.
           const ChallengeMission* day = Challenge().Current();
           return day && !Challenge().HasRanking() && (day->Data().isNew || day->HasNewBattle());
         },
     .endTime = [] { return Challenge().Current() ? Challenge().Current()->endTime() : DateTime(); }});

// Nothing reads the constant: initialising it is what registers the way. It goes to OpenDay
// directly, so the start location is left as it was.
static const bool isWay =
    Registry<EventTaskWay>::Add({.type = EEventMisType::CompleteOOTDMission, .go = &OpenDay});

// ---- its popups

static Task<PopupShowResult> ShowRanking() {
  co_return co_await ChallengeRankPopup::Show() ? PopupShowResult::Ended : PopupShowResult::NotShow;
}
HOME_POPUP("OOTD_Leaderboard", ShowRanking)

static Task<PopupShowResult> Introduce() {
  if (!Challenge().Current()) co_return PopupShowResult::NotShow;
  co_return co_await HomePopups::UntilClosed("ui/ChallengePreviewPopup");
}
// The guide in challenge_guide.cpp runs this popup by its name, so the two strings have to stay
// the same.
HOME_POPUP("OOTD_Preview", Introduce)

void ChallengePreviewPopup::OnCreated() {
  EventPanel::OnCreated();
  goBtn->onClick.Add(this, [this] {
    popupResult = "see more";
    Answer(true);
    // The day is looked up at the click, not when the popup was made; if it has ended in between,
    // nothing opens.
    if (Challenge().Current())
      GameEntry::GetModule<GameEventManager>().OpenEventList(Challenge().Current()->eventId());
  });
}

// ---- its banner

class ChallengeBanner : public AcNotificationBase {
 public:
  // A wait that still runs hides the banner, because its button promises a start.
  bool IsCanShow() const override { return Challenge().Current() && Challenge().Current()->Wait().IsOver(); }
  std::string GetTitle() const override {
    return GameMultilingualModule::GetLocalizationText("txt_Challenge_UI_GameNotification_Title");
  }
  std::string GetDes() const override {
    return GameMultilingualModule::GetLocalizationText("txt_Challenge_UI_GameNotification_Desc");
  }
  std::string GetButtonText() const override {
    return GameMultilingualModule::GetLocalizationText("txt_Challenge_UI_Btn_Start");
  }
  const IPropItemConfig* GetIconConfig() const override {
    return GameEntry::GetModule<GamePropManager>().GetItemConfig(PropID::Feature_OOTD);
  }
  void JumpGo() override { OpenDayFromHome(); }
};
AC_NOTIFICATION(AcNotificationType::OOTD, ChallengeBanner)

// It comes after all popups, and is none itself.
static Task<PopupShowResult> AddBanner() {
  // TakeBanner is more than a question: it counts the homecoming and may mark the battle as told,
  // so it must be asked just once each time she comes home. It is true only while there is a day,
  // which is why Current() can be used unchecked below.
  if (Challenge().TakeBanner())
    GameEntry::GetModule<ActivityManager>().AddNotificationData(
        {.mainId = Challenge().Current()->eventId(), .type = AcNotificationType::OOTD});
  co_return PopupShowResult::NotShow;
}
HOME_POPUP("OOTD_Banner", AddBanner)

// ---- away from the game

// Where the day ends at night, the phone waits until the morning.
static void Remind(ReminderList& list) {
  constexpr int morning = 8, evening = 20;
  const ChallengeMission* day = Challenge().Current();
  // A day without a battle has no score and so no ranking to call her back for. A day that ended
  // before list.now is left out too.
  if (!day || day->Data().playTimes == 0 || day->endTime() < list.now) return;
  // An end at 21:00 on the 5th is told at 8:00 on the 6th, an end at 3:00 at 8:00 on the same
  // date, and an end at 14:30 at 14:30. An end at 20:00 sharp already counts as night, one at 8:00
  // sharp as day.
  const DateTime end = day->endTime(), morningOfEnd = end.Date() + TimeSpan::FromHours(morning);
  list.AddExactly("txt_Notification_OOTD", end.Hour() >= evening  ? morningOfEnd.AddDays(1)
                                           : end.Hour() < morning ? morningOfEnd
                                                                  : end);
}
static const bool isReminding = Registry<Reminder>::Add({"OOTD", &Remind});

static const bool areAssetsFetched = Registry<FeatureAssets>::Add(
    {.groupId = GameAssetUtil::GenerateOOTDBasicAssetGroupId(),
     .catalogueGroups = {GameAssetUtil::AA_GROUP_OOTD},
     .ofToday =
         [] {
           // Both pictures change with the theme, so they are asked for by day; without a day the
           // list is empty.
           const ChallengeMission* day = Challenge().Current();
           return day ? std::vector{day->GetIconPath(), day->GetGuestPath()} : std::vector<std::string>();
         },
     .priority = GameAssetUtil::GenerateOOTDBasicAssetPriority(),
     .interactionId = GameAssetUtil::INTERACTION_OOTD_BASIC,
     .fromLevel = [] { return Features::OpenLevel(FeatureID::OOTD) - 2; }});
