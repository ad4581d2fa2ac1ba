#include "game/events/challenge/event_item_view_ootd.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/activity_manager.h"
#include "game/events/challenge/challenge_mission.h"
#include "game/events/event_time_view.h"
#include "game/events/events_main_view.h"
#include "game/missions/states/common_state_view.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(EventItemView_OOTD)

static const bool hasCard = EventCards::Register({.type = GameEventType::OOTD,
                                                  .card = "parts/EventItemViewOOTD",
                                                  .page = "parts/ChallengeMissionInfoView"});

void EventItemView_OOTD::OnCreated() {
  btn->onClick.Add(this, [this] { EventMain->Open(*this); });
}

void EventItemView_OOTD::ShowUI(IEvent& event) {
  eventData = &event;
  titleTxt->SetText(event.name());
  m_Bg->Show(event.GetIconPath());
  person->Show(event.GetGuestPath());
  timeRoot->Follow(&event);
  m_StateView->ShowState(event.uiState());
}

void EventItemView_OOTD::OnUpdate() {
  if (!eventData) return;
  redTipObj->SetActive(GameEntry::ActivityManager().IsRedTip(eventData->eventId()));
  if (static_cast<const ChallengeMission&>(*eventData).IsTimeUp()) timeRoot->Owner()->SetActive(false);
}
