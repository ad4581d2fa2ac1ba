/*
 * Opens a popup around one collection panel and waits until it is answered. A purchase runs as a
 * coroutine: the price is covered first, then the sale is made, the pieces fly home and the popup
 * answers true. The close button, the back button and the end of the countdown share one way out,
 * which isSelling_ blocks while a purchase is under way.
 */
#include "game/events/collection_unlock/collection_unlock_single_panel.h"

#include "engine/base/type_info.h"
#include "game/common/no_enough.h"
#include "game/core/start/game_entry.h"
#include "game/events/collection_unlock/collection_sale.h"
#include "game/events/collection_unlock/collection_unlock_panel.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(CollectionUnlockSinglePanel)

Task<> CollectionUnlockSinglePanel::Show(std::string path, std::string collection,
                                         std::optional<DateTime> end, std::string openType) {
  const auto popup = co_await GameEntry::GetModule<UIManager>().OpenUI<CollectionUnlockSinglePanel>(path);
  if (!popup) co_return;
  popup->popupOpenType = openType;
  popup->_panel->Show(collection);
  popup->_timeRoot->SetActive(end.has_value());
  if (end) {
    GameTimeText& time = *popup->_timeRoot->GetInChildren<GameTimeText>(true);
    time.OnTimeEndAction = [self = popup.Get()] { self->Leave(); };
    time.SetCountDown(*end);
  }
  co_await popup->answer_.Task();
}

void CollectionUnlockSinglePanel::OnCreated() {
  closeButton->onClick.Add<&CollectionUnlockSinglePanel::Leave>(this);
  _panel->onBuy = [this] { Buy().Forget(); };
  _panel->onTry = [this] { popupResult = "try it"; };
}

Task<> CollectionUnlockSinglePanel::Buy() {
  if (std::exchange(isSelling_, true)) co_return;
  const Ref<CollectionUnlockSinglePanel> self = this;
  const bool isRest = PanelName() == pathOfRest;
  const CollectionSale sale{
      .collections = {_panel->Collection()}, .isRest = isRest, .isTried = _panel->IsTried()};
  const bool hasEnough = co_await NoEnough::Cover({sale.Cost()});
  // The popup may have gone while the cost was being covered, so this is tested before any member
  // is touched. Returning here also means that nothing is sold.
  if (!self || IsDying()) co_return;
  RewardList pieces = hasEnough ? sale.Buy() : RewardList();
  // An empty list frees the popup for another try or for leaving. Otherwise the flag stays set, so
  // neither a second tap nor Leave can cut in before the flight is over.
  isSelling_ = !pieces.empty();
  if (!isSelling_) co_return;
  SetResult(isRest ? "buy" : "Buy_button");
  co_await _panel->LetFly(std::move(pieces));
  if (self && !IsDying()) Answer(true);
}

void CollectionUnlockSinglePanel::Leave() {
  if (!isSelling_) Answer(false);
}

bool CollectionUnlockSinglePanel::OnBackButtonPress() {
  Leave();
  return true;
}
