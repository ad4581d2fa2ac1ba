/*
 * Registers the card of the OOTD event and fills it in one of two states. ShowUI ties it to an
 * event and ShowLocked unties it; both go through SetLocked, which switches the parts that differ.
 * OnUpdate then keeps the red tip and the time current for as long as there is an event.
 */
#include "game/events/challenge/event_item_view_ootd.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/common/features.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/activity_manager.h"
#include "game/events/challenge/challenge_mission.h"
#include "game/events/event_time_view.h"
#include "game/events/events_main_view.h"
#include "game/events/game_event_manager.h"
#include "game/missions/states/common_state_view.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(EventItemView_OOTD)

static const bool hasCard =
    Registry<EventCard>::Add({.type = GameEventType::OOTD,
                              .card = "parts/EventItemViewOOTD",
                              .page = "parts/ChallengeMissionInfoView",
                              .isLocked = [] {
                                const int level = Features::OpenLevel(FeatureID::OOTD);
                                // Closed alone isn't locked: a feature whose level is
                                // Features::never or above reports false here, as no level would
                                // open it.
                                return level < Features::never && !Features::IsOpen(FeatureID::OOTD);
                              }});

void EventItemView_OOTD::OnCreated() {
  btn->onClick.Add(this, [this] {
    // On the events' page the page opens the card; elsewhere the manager opens the event by its
    // id.
    if (EventMain) return EventMain->Open(*this);
    GameEntry::GetModule<GameEventManager>().OpenEventExpend(
        eventData->eventId());  // it stands among the missions
  });
}

void EventItemView_OOTD::ShowUI(IEvent& event) {
  eventData = &event;
  SetLocked(false);
  titleTxt->SetText(event.name());
  m_Bg->Show(event.GetIconPath());
  person->Show(event.GetGuestPath());
  timeRoot->Follow(&event);
  m_StateView->ShowState(event.uiState());
}

void EventItemView_OOTD::ShowLocked() {
  // Without an event OnUpdate leaves at once, so it can't turn the red tip on again over the lock.
  eventData = nullptr;
  SetLocked(true);
  titleTxt->SetText(GameMultilingualModule::GetLocalizationText("txt_Challenge_UI_Event_Title"));
  lockText->SetText(GameMultilingualModule::GetLocalizationText("txt_Challenge_UI_Event_Lock_Tip",
                                                                Features::OpenLevel(FeatureID::OOTD)));
}

void EventItemView_OOTD::SetLocked(bool isLocked) {
  for (const Ref<SceneObject>& part : {lockRoot, closed}) part->SetActive(isLocked);
  for (const Ref<SceneObject>& part : {ActiveButton, tied}) part->SetActive(!isLocked);
  person->Owner()->SetActive(!isLocked);
  timeRoot->Owner()->SetActive(!isLocked);
  // Unlocking doesn't touch the two parts below: the red tip follows in OnUpdate.
  if (!isLocked) return;
  m_StateView->Owner()->SetActive(false);
  redTipObj->SetActive(false);
}

void EventItemView_OOTD::OnUpdate() {
  if (!eventData) return;
  redTipObj->SetActive(GameEntry::GetModule<ActivityManager>().IsRedTip(eventData->eventId()));
  // The cast is unchecked, so this card may only be given a ChallengeMission. The time is only
  // ever hidden here; the next ShowUI brings it back through SetLocked.
  if (static_cast<const ChallengeMission&>(*eventData).IsTimeUp()) timeRoot->Owner()->SetActive(false);
}
