/*
 * Fills the cards that show the wheel's prizes, her tokens beside the price, and how far she is
 * from the next turn. Each card does this in ShowEvent, with the token count and WheelTurn::Cost()
 * of that moment. The two cards about tokens first note for analytics which open wheel they belong
 * to.
 */
#include "game/events/fortune_wheel/fortune_wheel_info_popups.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/events/fortune_wheel/fortune_wheel_popup.h"
#include "game/events/fortune_wheel/wheel_turn.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(FortuneWheelOpenPopup)
REGISTER_TYPE(FortuneWheelEventActivePopup)
REGISTER_TYPE(FortuneWheelProgressionPopup)

static int Tokens() { return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::FortuneWheelCoin); }

// In analytics the wheel that she asked about is the place; without one it came by itself.
static void TellOfWheel(UIPanel& popup) {
  const UIManager& panels = GameEntry::GetModule<UIManager>();
  // Both wheels can be open while one gives way to the other; the golden one then counts as the
  // place.
  const bool isGolden = panels.GetUIByType<FortuneWheelPopup_Gold>();
  if (!isGolden && !panels.GetUIByType<FortuneWheelPopup_Normal>()) return;
  popup.popupOpenType = AnalyticsKey::PopupOpenType_Click;
  popup.popupLocation = isGolden ? "golden wheel" : "fortune wheel";
}

void FortuneWheelOpenPopup::ShowEvent(IEvent& event) {
  // The original stays hidden as the pattern, and each copy is switched on by itself.
  plate->SetActive(false);
  for (const std::string& prize : event.GetPieces()) {
    const Ref<SceneObject> one = Instantiate(plate.Get(), _sprites.Get());
    one->SetActive(true);
    LoadIcon(*one->GetInChildren<LoadableImage>(),
             GameEntry::GetModule<GamePropManager>().GetItemConfig(prize));
  }
}

void FortuneWheelEventActivePopup::ShowEvent(IEvent&) {
  TellOfWheel(*this);
  _ownCount->SetText(std::to_string(Tokens()));
  _spinPrice->SetText(std::to_string(WheelTurn::Cost()));
}

void FortuneWheelProgressionPopup::ShowEvent(IEvent&) {
  TellOfWheel(*this);
  // Whole turns are left out: at a cost of 10, 23 tokens give 3, shown as 3/10 with the bar at
  // 0.3, and 20 give 0/10. The cost divides here, so it must be above zero.
  const int cost = WheelTurn::Cost(), towardsNext = Tokens() % cost;
  _progressText->SetText(Format("{0}/{1}", towardsNext, cost));
  _progress->amount = float(towardsNext) / float(cost);
}
