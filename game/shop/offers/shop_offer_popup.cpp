#include "game/shop/offers/shop_offer_popup.h"

#include "engine/base/type_info.h"
#include "game/common/analytics/shop_context.h"
#include "game/core/start/game_entry.h"
#include "game/shop/panel/shop_pack_view.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ShopOfferPopup)

Task<> ShopOfferPopup::Show(Ref<ShopItemBigCard> offer, std::string source) {
  offer->StartTimerIfNeed();
  const Ref<ShopOfferPopup> popup =
      co_await GameEntry::UIManager().OpenUI<ShopOfferPopup>("ui/" + offer->Offer().popup);
  if (!popup) co_return;
  ShopContext::buttonSource = popup->popupOpenType = source;
  ShopContext::shopName = popup->popupName = offer->Offer().id;
  popup->Fill(*offer);
  co_await popup->end_.Task();
}

void ShopOfferPopup::OnCreated() {
  closeButton->onClick.Add<&ShopOfferPopup::ClosePanel>(this);
  card->onSold = [this] {
    popupResult = "buy";
    ClosePanel();
  };
}

void ShopOfferPopup::OnDestroyed() {
  end_.Succeed();
  UIPanel::OnDestroyed();
}

bool ShopOfferPopup::OnBackButtonPress() {
  ClosePanel();
  return true;
}

void ShopOfferPopup::Fill(ShopItemBigCard& offer) {
  card->Show(offer);
  if (offer._ignoreTimeExpired) return;
  card->ShowTime(offer.EndDate(), [this] {
    if (!card->IsSelling()) ClosePanel();
  });
}
