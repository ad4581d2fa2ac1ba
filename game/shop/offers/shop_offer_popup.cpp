#include "game/shop/offers/shop_offer_popup.h"

#include "engine/base/type_info.h"
#include "game/common/analytics/shop_context.h"
#include "game/core/start/game_entry.h"
#include "game/shop/panel/shop_pack_view.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ShopOfferPopup)

Task<> ShopOfferPopup::Show(Ref<ShopItem> item, std::string panel, DateTime end, std::string source) {
  const Ref<ShopOfferPopup> popup = co_await GameEntry::UIManager().OpenUI<ShopOfferPopup>(panel);
  if (!popup) co_return;
  ShopContext::buttonSource = popup->popupOpenType = source;
  ShopContext::shopName = popup->popupName = item->PackID();
  popup->card->Show(*item);
  if (end.ticks > 0)
    popup->card->ShowTime(end, [popup] {
      if (popup && popup->isClosingInTime && !popup->card->IsSelling()) popup->ClosePanel();
    });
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
