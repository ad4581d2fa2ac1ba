/*
 * Shows one piece, found by the id in the first argument, and waits for a purchase or a refusal.
 * The answer goes into popupResult as "buy" or "remove" just before the popup closes; an unknown
 * id closes it at once without either word.
 */
#include "game/decoration/panels/buy_submit_popup.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/decoration/flows/studio_visit.h"
#include "game/decoration/panels/piece_price.h"
#include "game/decoration/room_deco_module.h"
#include "game/sound/sound_manager.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DecoBuySubmitPopup)

void DecoBuySubmitPopup::OnShow(const Arguments& id) {
  UIPanel::OnShow(id);
  item_ = GameEntry::GetModule<RoomDecoModule>().elements.Item(id.Get<std::string>(0));
  if (!item_) return ClosePanel();
  _itemNameText->SetText(item_->GetName());
  _icon->Show(NearPictureOf(*item_));
  price_ = ShowPrice(*_purchaseButton, *item_);
  ShowPurse(*this, item_->IsOnSale());
  _purchaseButton->onClick.Add(this, [this] { Buy().Forget(); });
  _removeButton->onClick.Add(this, [this] { OnBackButtonPress(); });
}

Task<> DecoBuySubmitPopup::Buy() {
  if (std::exchange(isBuying_, true)) co_return;
  const Ref<DecoBuySubmitPopup> self = this;
  const bool isBought = co_await BuyPieceOfStudio(item_, price_);
  // Stands before the test of self, so a purchase is heard even if the popup has gone meanwhile.
  if (isBought) GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/points");
  if (!self || IsDying()) co_return;
  isBuying_ = false;
  if (!isBought) {
    // A purchase that fails leaves the popup open; the price is taken anew, so the next tap goes
    // by what the button shows now.
    price_ = ShowPrice(*_purchaseButton, *item_);
    co_return;
  }
  popupResult = "buy";
  ClosePanel();
}

// What she doesn't buy gives way when the sheet ends.
bool DecoBuySubmitPopup::OnBackButtonPress() {
  if (!isShowEnd() || isBuying_) return true;
  popupResult = "remove";
  ClosePanel();
  return true;
}
