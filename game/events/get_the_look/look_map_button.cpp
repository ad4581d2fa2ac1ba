/*
 * Shows the discount badge during the last sale, and sets its text just when the badge is switched
 * on.
 */
#include "game/events/get_the_look/look_map_button.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/events/get_the_look/get_the_look.h"

REGISTER_TYPE(GTLMapBtnView)

void GTLMapBtnView::OnUpdate() {
  const GTLEvent* look = GetTheLookModule::Get().Current();
  const bool isSale = look && look->state() == EventState::EndOfSale;
  if (badge->IsActiveSelf() == isSale) return;
  badge->SetActive(isSale);
  // Adding a half before the cut to int rounds: a discount of 0.3 gives "-30%".
  if (isSale)
    badge->GetInChildren<Text>(true)->SetText(Format("-{0}%", int(100 * look->Row().discount + 0.5f)));
}
