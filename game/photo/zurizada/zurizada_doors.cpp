// The ways to What I wear today: its button and its popup at home.
#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/assets/game/game_asset_util.h"
#include "game/common/activities.h"
#include "game/common/asset_moments.h"
#include "game/common/features.h"
#include "game/common/home_doors.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/debug_rows.h"
#include "game/events/event_mission_kinds.h"
#include "game/events/event_time_view.h"
#include "game/events/game_event_manager.h"
#include "game/photo/zurizada/zurizada_line.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "game/photo/zurizada/zurizada_notification_pop.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ZurizadaNotificationPop)

static ZurizadaDay* Day() { return GameEntry::GetModule<ZurizadaModule>().Current(); }
// A completed day counts as off, even though it stays the current one until it is taken away.
static bool IsOn() { return Day() && !Day()->IsComplete(); }
static const ZurizadaSaveData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().zurizadaSaveData;
}

// Checks for itself, since the popup's button calls it too and the day may have ended while the
// popup was open. Opening the day also puts out the red dot.
static void OpenDay() {
  if (!IsOn()) return;
  GameEntry::GetModule<StorageManager>().Edit().zurizadaSaveData->showRedPoint = false;
  GameEntry::GetModule<GameEventManager>().OpenEventExpend(Day()->eventId());
}

// isKnown hands out the address of a saved flag. The other functions ask for the day at each call,
// because it can change or be missing while the door stays registered.
static const bool hasDoor = HomeDoors::Register(
    {.name = "Zurizada",
     .isOn = &IsOn,
     .go = &OpenDay,
     .isKnown = [] { return &Read().isPlayedBtnAni; },
     .hasDot =
         [] {
           // The dot shows for a day not yet looked at, or when a wait has run out. Time alone
           // doesn't set nextBattleTime back to 0, so that second dot lasts until EndWait clears
           // it or the next result overwrites it. The test for > 0 keeps rounds without a wait
           // from counting as one that is over.
           return IsOn() &&
                  (Read().showRedPoint || (Day()->Data().nextBattleTime > 0 && Day()->Wait().IsOver()));
         },
     .endTime = [] { return Day() ? Day()->endTime() : DateTime(); },
     .report = "icon_wiw_today"});

// A task can send her here on any day. With no day on, or with the day completed, she gets to the
// events' page instead.
static const bool isWay = Registry<EventTaskWay>::Add(
    {.type = EEventMisType::PlayWIW, .feature = FeatureID::Zurizada, .name = "txt_Zurizada_Title", .go = [] {
       if (IsOn()) return OpenDay();
       Activities::Open(ActivityType::Events);
     }});

// Once for each day, and each time she starts the game on it.
static Task<PopupShowResult> Announce() {
  // While the assets aren't here it leaves without marking the popup as shown, so it can still
  // come at a later call.
  if (!IsOn() || HomePopups::WasShown("Zurizada_NotificationPopup") ||
      !AssetMoments::IsFeatureHere(GameAssetUtil::GenerateZurizadaAssetGroupId()))
    co_return PopupShowResult::NotShow;
  // Marked before it opens, so a second call during the wait for its closing finds it shown.
  HomePopups::SetShown("Zurizada_NotificationPopup");
  co_return co_await HomePopups::UntilClosed("ui/ZurizadaNotificationPop");
}
HOME_POPUP("Zurizada_NotificationPopup", Announce)

void ZurizadaNotificationPop::OnCreated() {
  EventPanel::OnCreated();
  // Without a day the popup keeps the texts it was built with. Its button still answers and closes
  // the matter, as OpenDay then does nothing.
  if (Day()) {
    title->SetText(Day()->name());
    info->SetText(Day()->GetStory());
    time->Follow(Day());
    line->Show(*Day());
    person->Show(Format("pictures/{0}_shows", Day()->eventId()));
  }
  _seeMoreButton->onClick.Add(this, [this] {
    // Set before Answer, so that the result is in place when the answer is given.
    popupResult = "see more";
    Answer(true);
    OpenDay();
  });
}

// ---- what it shows

static std::vector<std::string> PicturesOfToday() {
  // The names must match those that ZurizadaPrint::Show and the popup put together, or they would
  // show pictures that weren't fetched here. For a theme "beach", round 1 gives beach_1 and
  // beach_look1, and the day as a whole adds beach_shows: three rounds make 3 * 2 + 1 = 7
  // pictures. Without a day the list is empty.
  std::vector<std::string> pictures;
  for (int round = 1; Day() && round <= Day()->RoundCount(); ++round)
    for (const char* kind : {"", "look"})
      pictures.push_back(Format("pictures/{0}_{1}{2}", Day()->eventId(), kind, round));
  if (Day()) pictures.push_back(Format("pictures/{0}_shows", Day()->eventId()));
  return pictures;
}
// The group is wanted three levels before the feature opens: if it opens at level 10, from level
// 7. That leaves time to fetch it.
static const bool areAssetsFetched = Registry<FeatureAssets>::Add(
    {.groupId = GameAssetUtil::GenerateZurizadaAssetGroupId(),
     .catalogueGroups = {GameAssetUtil::AA_GROUP_ZURIZADA, GameAssetUtil::AA_GROUP_SELFIE},
     .ofToday = &PicturesOfToday,
     .priority = GameAssetUtil::GenerateZurizadaAssetPriority(),
     .interactionId = GameAssetUtil::INTERACTION_SHOW_ZURIZADA,
     .fromLevel = [] { return Features::OpenLevel(FeatureID::Zurizada) - 3; }});

static const bool hasDebugRows = Registry<EventDebugRows>::Add(
    {"Zurizada", [](DebugRows& rows) {
       // Shows the last index and, when the number is changed, opens the day for the new one.
       rows.AddNumber(
           "What I wear today last index", [] { return GameEntry::GetModule<ZurizadaModule>().LastIndex(); },
           [](int index) { GameEntry::GetModule<ZurizadaModule>().OpenForDebugging(index); });
     }});
