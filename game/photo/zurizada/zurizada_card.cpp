/*
 * Shows the day as a card in the events' list and takes the card out again when the day is gone.
 * ShowUI fills it from the event, and the expand button opens the event's page through EventMain.
 * OnUpdate watches the clock, asks the event manager to check its events once time is up, and
 * removes the card when its event no longer exists.
 */
#include "game/photo/zurizada/zurizada_card.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_time_view.h"
#include "game/events/events_main_view.h"
#include "game/events/game_event_manager.h"
#include "game/missions/states/common_state_view.h"
#include "game/photo/zurizada/zurizada_day.h"
#include "game/photo/zurizada/zurizada_line.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ZurizadaCard)

static const bool hasCard = Registry<EventCard>::Add({.type = GameEventType::Zurizada,
                                                      .card = "parts/ZurizadaItemView",
                                                      .page = "parts/ZurizadaEventInfoCard"});

void ZurizadaCard::OnCreated() {
  _expandButton->onClick.Add(this, [this] { EventMain->Open(*this); });
}

void ZurizadaCard::ShowUI(IEvent& event) {
  eventData = &event;
  isLeaving_ = false;
  const ZurizadaDay& day = static_cast<const ZurizadaDay&>(event);
  title->SetText(event.name());
  line->Show(day);
  time->Follow(&event);
  state->Owner()->SetActive(day.IsComplete());
  _acceptButton->SetActive(!day.IsComplete());  // nothing is left to do there
  if (day.IsComplete()) state->ShowState(event.uiState());
}

// It leaves the list with its day.
void ZurizadaCard::OnUpdate() {
  // Identity() tells a card that was never given an event, which stays, from one whose event is
  // gone, which goes on to be removed.
  if (isLeaving_ || !eventData.Identity()) return;
  if (eventData && static_cast<const ZurizadaDay&>(*eventData).IsTimeUp())
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  // Asked again because the check above may have ended the day in this very update.
  if (eventData) return;
  // Set before the removal, so that later updates don't ask for it a second time.
  isLeaving_ = true;
  EventMain->Remove(*this);
}
