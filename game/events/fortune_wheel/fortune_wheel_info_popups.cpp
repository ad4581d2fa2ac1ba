#include "game/events/fortune_wheel/fortune_wheel_info_popups.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/events/fortune_wheel/wheel_turn.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"

REGISTER_TYPE(FortuneWheelOpenPopup)
REGISTER_TYPE(FortuneWheelEventActivePopup)
REGISTER_TYPE(FortuneWheelProgressionPopup)

static int Tokens() { return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::FortuneWheelCoin); }

void FortuneWheelOpenPopup::ShowEvent(IEvent& event) {
  plate->SetActive(false);
  for (const std::string& prize : event.GetPieces()) {
    const Ref<SceneObject> one = Instantiate(plate.Get(), _sprites.Get());
    one->SetActive(true);
    LoadIcon(*one->GetInChildren<LoadableImage>(),
             GameEntry::GetModule<GamePropManager>().GetItemConfig(prize));
  }
}

void FortuneWheelEventActivePopup::ShowEvent(IEvent&) {
  _ownCount->SetText(std::to_string(Tokens()));
  _spinPrice->SetText(std::to_string(WheelTurn::Cost()));
}

void FortuneWheelProgressionPopup::ShowEvent(IEvent&) {
  const int cost = WheelTurn::Cost(), towardsNext = Tokens() % cost;
  _progressText->SetText(Format("{0}/{1}", towardsNext, cost));
  _progress->amount = float(towardsNext) / float(cost);
}
