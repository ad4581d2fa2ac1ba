/*
 * Shows one piece with its price and answers whether it was bought. Ask opens the panel, fills it
 * by Show and awaits End. Buy answers true once the piece is paid for; every other way out ends in
 * OnDestroyed, which answers false. Show must come before Buy, which finds the piece by the id
 * kept there.
 */
#include "game/dressup/buying/piece_buy_popup.h"

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_look.h"
#include "game/common/no_enough.h"
#include "game/common/pieces/piece_offer.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(PieceBuyPopup)

Task<bool> PieceOffer::Ask(std::string id, bool isJudged) {
  const Ref<PieceBuyPopup> popup =
      co_await GameEntry::UIManager().OpenUI<PieceBuyPopup>("ui/popup_dressup_buy");
  if (!popup) co_return false;
  popup->Show(id, isJudged);
  const bool isBought = co_await popup->End();
  co_return isBought;
}

void PieceBuyPopup::OnCreated() {
  closeButton->onClick.Add<&PieceBuyPopup::ClosePanel>(this);
  leaveButton->onClick.Add<&PieceBuyPopup::ClosePanel>(this);
  buyButton->onClick.Add(this, [this] { Buy().Forget(); });
}

void PieceBuyPopup::OnDestroyed() {
  end_.Succeed(false);  // unless it was bought
  UIPanel::OnDestroyed();
}

bool PieceBuyPopup::OnBackButtonPress() {
  ClosePanel();
  return true;
}

void PieceBuyPopup::Show(const std::string& id, bool isJudged) {
  id_ = id;
  const PropItemConfig_Dress& dress = *FindDress(id);
  title->SetText(isJudged ? GameMultilingualModule::GetLocalizationText("txt_DressSubmitBuy_Title")
                          : dress.GetName());
  info->SetText(dress.GetDescription());
  leaveButton->Owner()->SetActive(isJudged);
  ShowRarity(*cell, dress.rarity);
  LoadIcon(*icon, &dress);
  // A piece without a price is still shown, but without the button to buy it.
  const std::optional<Price> price = PriceOf(dress);
  buyButton->Owner()->SetActive(price.has_value());
  if (!price) return;
  buyButton->label->Owner()->Get<Text>()->SetText(std::to_string(price->count));
  buyButton->icon->Owner()->Get<Image>()->sprite =
      Sprites::Find(price->currency == PropID::SoftCurrency ? "currency/coin" : "currency/gem");
}

Task<> PieceBuyPopup::Buy() {
  const PropItemConfig_Dress& dress = *FindDress(id_);
  const std::optional<Price> price = PriceOf(dress);
  // The price is checked first, so that the flag is not left set where there is none. A second tap
  // during the wait ends here.
  if (!price || std::exchange(isBuying_, true)) co_return;
  const bool canPay = co_await NoEnough::Cover({*price});
  isBuying_ = false;
  // She may have closed the panel during the wait, so this is asked before BuyPiece, or she would
  // pay after leaving. If she declined, the panel stays open for another try.
  if (!canPay || IsDying() || !BuyPiece(dress)) co_return;
  UISound::PlaySfx("audio/sfx/points");
  // This has to come before closing, as OnDestroyed answers false.
  end_.Succeed(true);
  ClosePanel();
}
