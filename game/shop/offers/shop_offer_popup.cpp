/*
 * Shows a single shop item in its own panel and keeps the caller waiting until that panel is
 * destroyed. Show() opens the panel, settles the names for analytics, fills the card and starts
 * the clock, then waits for end_, which OnDestroyed() completes. The buttons are tied up in
 * OnCreated(), where a sale closes the panel and trying on merely leaves a result.
 */
#include "game/shop/offers/shop_offer_popup.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/shop/panel/purchase_button_view.h"
#include "game/shop/panel/shop_counter.h"
#include "game/shop/panel/shop_pack_view.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ShopOfferPopup)

Task<> ShopOfferPopup::Show(Ref<ShopItem> item, std::string panel, DateTime end, std::string source,
                            OfferTurn turn, ShopVisit visit) {
  const Ref<ShopOfferPopup> popup = co_await GameEntry::GetModule<UIManager>().OpenUI<ShopOfferPopup>(panel);
  // Without a panel there is nothing to wait for, and the caller goes on at once.
  if (!popup) co_return;
  popup->popupOpenType =
      source == AnalyticsKey::PopupOpenType_Click ? source : AnalyticsKey::GetOpenType(source == "auto");
  // The later name wins: the panel's own, then the pack's id, then the shop of the visit. The
  // outcome is written back into the visit, so that purchases and popup are told under one name.
  if (popup->isNamedByPack) popup->popupName = item->PackID();
  if (!visit.shop.empty()) popup->popupName = visit.shop;
  visit.shop = popup->popupName;
  if (visit.source.empty()) visit.source = source;
  popup->Owner()->GetOrAdd<ShopCounter>()->visit = std::move(visit);
  popup->card->Show(*item);
  popup->ShowTurn(turn);
  if (end.ticks > 0)
    popup->card->ShowTime(end, [popup] {
      // The popup may be gone when the time is up, hence the first test. It also stays open as
      // long as the card is still selling.
      if (popup && popup->isClosingInTime && !popup->card->IsSelling()) popup->ClosePanel();
    });
  co_await popup->end_.Task();
}

// Closing one leads to the next: she sees how many there are, and an arrow until the last.
void ShopOfferPopup::ShowTurn(OfferTurn turn) {
  // The default turn 1 of 1 shows no number. Turn 2 of 3 reads "2/3" and gets the arrow; 3 of 3
  // keeps the button's own icon.
  if (turn.count < 2) return;
  turnText->SetText(Format("{0}/{1}", turn.number, turn.count));
  turnText->Owner()->Parent()->SetActive(true);
  if (turn.number < turn.count)
    closeButton->Owner()->Find("icon")->Get<Image>()->sprite = Sprites::Find("glyph/next");
}

void ShopOfferPopup::Tell(const char* action) const {
  if (offerName.empty())
    SendUIInteraction("popup", popupName, action, popupName);
  else
    SendUIInteraction("popup", offerName, action, "popup_" + offerName);
}

void ShopOfferPopup::OnCreated() {
  closeButton->onClick.Add(this, [this] {
    Tell("close");
    ClosePanel();
  });
  card->buy->Button().onClick.Add(this, [this] { Tell("buy"); });
  card->onTry = [this] { popupResult = AnalyticsKey::PopupResult_TryIt; };
  card->onSold = [this] {
    SetResult(AnalyticsKey::PopupResult_Buy);
    ClosePanel();
  };
}

void ShopOfferPopup::OnDestroyed() {
  // Completed here and not in the handlers, so that Show() returns however the panel came to its
  // end.
  end_.Succeed();
  UIPanel::OnDestroyed();
}

bool ShopOfferPopup::OnBackButtonPress() {
  if (!offerName.empty()) Tell("close");
  ClosePanel();
  return true;
}
