/*
 * Fills the preview with the place and guest pictures from the event's row and with the list of
 * its rewards.
 */
#include "game/events/fashion_week/fashion_week_preview_popup.h"

#include "engine/base/type_info.h"
#include "game/events/fashion_week/fashion_week_event.h"
#include "game/events/gtl_active_reward_list_view2.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(FashionWeekPreviewPopup)

void FashionWeekPreviewPopup::ShowEvent(IEvent& shown) {
  // A cast to a reference throws on any other kind of event, so nothing below runs with a wrong
  // one.
  const auto& event = dynamic_cast<FashionWeekEvent&>(shown);
  place->Show(event.Row().place);
  person->Show(event.Row().guest);
  rewardListView->ShowUI(event.GetDisplayRewards());
}
