/*
 * Fills the page of one event and closes it once that event is over.
 */
#include "game/events/event_info_page.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/events/event_time_view.h"
#include "game/missions/list/activity_main_view.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(EventInfoPage)

void EventInfoPage::OnCreated() { close->onClick.Add<&EventInfoPage::Close>(this); }

void EventInfoPage::SetEvent(Ref<IEvent> event) {
  event_ = std::move(event);
  title->SetText(event_->name());
  // A template may lack the story and the person; the other parts must be there.
  if (story) story->SetText(event_->GetStory());
  place->Show(event_->GetIconPath());
  if (person) person->Show(event_->GetGuestPath());
  time->Follow(event_);
}

void EventInfoPage::Close() {
  // OnUpdate may ask for this in each frame, so a page already hiding isn't closed again.
  if (!IsHiding()) Owner()->GetInParents<ActivityMainView>()->CloseCard();
}

// Nothing is left to do here once its last phase is over.
void EventInfoPage::OnUpdate() {
  if (!event_ || event_->state() == EventState::Finish) Close();
}
