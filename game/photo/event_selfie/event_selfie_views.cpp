/*
 * Shows the event's photo mission in three places: a row in the mission list, the page that opens
 * from it, and a popup that announces it. All of them ask the module and the current event afresh
 * instead of keeping the mission. The popup's button leads through the mission list to the same
 * page that a tap on the row opens.
 */
#include "game/photo/event_selfie/event_selfie_views.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/assets/game/game_asset_util.h"
#include "game/common/activities.h"
#include "game/common/asset_moments.h"
#include "game/common/home_popups.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_time_view.h"
#include "game/missions/list/activity_main_view.h"
#include "game/missions/list/mission_list.h"
#include "game/missions/list/mission_progress.h"
#include "game/missions/list/star_fields.h"
#include "game/missions/mission_play.h"
#include "game/photo/event_selfie/event_selfie_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/star_row.h"

REGISTER_TYPE(EventSelfieRow)
REGISTER_TYPE(EventSelfiePage)
REGISTER_TYPE(EventSelfieNotificationPopup)

static EventSelfieModule& Module() { return GameEntry::GetModule<EventSelfieModule>(); }
// The handle gives its event as const, while the views take a Ref to a changeable one. Null when
// no event is current.
static Ref<IEvent> Lender() {
  const IEventSelfieHandle* handle = IEventSelfieHandle::Current();
  return handle ? const_cast<IEvent*>(&handle->Event()) : nullptr;
}

static const bool isRegistered = Registry<MissionGuest>::Add(
    {.row = "parts/EventSelfieItemView", .isHere = [] { return Module().ShowMissionCard(); }});

static const bool areAssetsFetched = Registry<FeatureAssets>::Add(
    {.groupId = GameAssetUtil::GenerateEventSelfieAssetGroupId(),
     .catalogueGroups = {GameAssetUtil::AA_GROUP_SELFIE},
     .ofToday =
         [] {
           const IEventSelfieHandle* handle = IEventSelfieHandle::Current();
           return handle ? std::vector{handle->MissionBg()} : std::vector<std::string>();
         },
     .priority = GameAssetUtil::GenerateEventSelfieAssetPriority(),
     .interactionId = GameAssetUtil::INTERACTION_SHOW_EVENT_SELFIE});

// One more cut, and she would be out.
static void Snip(SceneObject& scissors) {
  // Only the height changes: a scale of 1 goes to 0.72 and back, while x and z stay.
  const Vector3 size = scissors.LocalScale();
  Tween::Scale(&scissors, {size.x, size.y * 0.72f, size.z}, 0.12f).BackAndForth(2).Delay(0.5f);
}

void EventSelfieRow::OnCreated() { btn->onClick.Add<&EventSelfieRow::Open>(this); }

void EventSelfieRow::Open() {
  ActivityMainView& panel = *Owner()->GetInParents<ActivityMainView>();
  // Destroying it before making another leaves this row with one page at most.
  if (page_) page_->Owner()->Destroy();  // the last one has faded
  page_ = Instantiate<EventSelfiePage>("parts/EventSelfieInfoView", panel.infoPopRoot.Get());
  if (page_) panel.OpenCard(page_);
}

// It leaves the list with its event.
void EventSelfieRow::OnUpdate() {
  MissionList* list = Owner()->GetInParents<MissionList>();
  // InitData renews the list this row stands in, so it is put off until the row's own update is
  // over. The Ref is captured in place of the plain pointer because the list may be gone by then.
  if (time->Owner()->IsActive() && list && !Module().ShowMissionCard())
    Tween::After(list->Owner(), 0, [list = Ref<MissionList>(list)] { list->InitData(); });
}

void EventSelfieRow::Show() {
  const ClientMission* mission = Module().CurrentMission();
  // A mission is returned only while an event is current, so Lender() is not null below.
  if (!mission) return;
  place->Show(Lender()->GetIconPath());
  title->SetText(mission->Name());
  time->Follow(Lender());
  stars->SetCount(mission->Data().star);
}

void EventSelfiePage::OnCreated() {
  EventInfoPage::OnCreated();
  accept->onClick.Add(this, [this] {
    // Asked for at the tap, not captured when the page is made: CurrentMission may have replaced
    // the mission since, and an old pointer would dangle.
    ClientMission* mission = Module().CurrentMission();
    if (mission && progress->CheckForAcceptMission()) PlayMission(*mission).Forget();
  });
}

void EventSelfiePage::Show() {
  EventInfoPage::Show();
  const ClientMission* mission = Module().CurrentMission();
  // The event may have ended between the tap on the row and this moment; then the page closes
  // itself unfilled.
  if (!mission) return Close();
  SetEvent(Lender());
  title->SetText(mission->Name());
  story->SetText(mission->Description());
  place->Show(mission->Config().backgroundImage);
  ShowStarFields(*rewards, *mission);
  Snip(*scissors);
}

// Once in each event.
static Task<PopupShowResult> Announce() {
  // ShowMissionCard has to come first: when it is true there is a current event, so the handle can
  // be used without a check.
  if (!Module().ShowMissionCard() || IEventSelfieHandle::Current()->IsPopupShown() ||
      !AssetMoments::IsFeatureHere(GameAssetUtil::GenerateEventSelfieAssetGroupId()))
    co_return PopupShowResult::NotShow;
  // Marked only once the assets are here, so a popup held back for them can still come at a later
  // asking.
  IEventSelfieHandle::Current()->SetPopupShown();
  co_return co_await HomePopups::UntilClosed("ui/EventSelfieNotificationPop");
}
HOME_POPUP("EventSelfie_NotificationPopup", Announce)

static Task<> LeadToPage() {
  constexpr float untilRowsStand = 0.5f;
  Activities::Open(ActivityType::Mission);
  co_await Seconds(untilRowsStand);
  // Looked up after the wait, since the player may have left the list meanwhile. The row may be
  // missing too, and then the list simply stays open.
  const ActivityMainView* missions = GameEntry::GetModule<UIManager>().GetUIByType<ActivityMainView>();
  if (!missions || missions->InHide()) co_return;
  if (EventSelfieRow* row = missions->Owner()->GetInChildren<EventSelfieRow>()) row->Open();
}

void EventSelfieNotificationPopup::OnCreated() {
  EventPanel::OnCreated();
  if (const IEventSelfieHandle* handle = IEventSelfieHandle::Current()) {
    place->Show(handle->MissionBg());
    time->Follow(Lender());
    eventName->SetText(handle->Event().name());
    eventSign->sprite = Sprites::Find(handle->Sign());
  }
  Snip(*scissors);
  _playButton->onClick.Add(this, [this] {
    popupResult = "play now";
    Answer(true);
    // Runs on by itself: LeadToPage takes nothing from this popup, so it can finish after the
    // popup has closed.
    LeadToPage().Forget();
  });
}
