/*
 * Fills the cards of a panel with the packs of one shop group, and waits until the panel has
 * ended. Show hands the visit to a ShopCounter on the panel's own object before any card is
 * filled. After that the popup can end by hand, by a sale if the caller wished it, or by the end
 * of the event.
 */
#include "game/events/special_currency_sale_popup.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_time_view.h"
#include "game/shop/panel/shop_counter.h"
#include "game/shop/panel/shop_sell_view.h"
#include "game/shop/shop_module.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(SpecialCurrencySalePopup)

Task<> SpecialCurrencySalePopup::Show(std::string panel, std::string group, ShopVisit visit,
                                      Ref<IEvent> event, bool closesWithPurchase) {
  const Ref<SpecialCurrencySalePopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<SpecialCurrencySalePopup>(panel);
  if (!popup) co_return;
  popup->popupName = visit.shop;
  popup->popupOpenType = AnalyticsKey::GetOpenType(visit.source == "auto");
  // The visit is moved away here, so its shop and source have to be read before this line.
  popup->Owner()->GetOrAdd<ShopCounter>()->visit = std::move(visit);
  popup->event_ = event;
  popup->time->Follow(event);
  if (event) popup->ShowScene(event->GetScene(EventMoment::Sells));
  popup->ShowPacks(group, closesWithPurchase);
  co_await popup->End();
}

void SpecialCurrencySalePopup::ShowPacks(const std::string& group, bool closesWithPurchase) {
  const ShopModule::Items* packs = GameEntry::GetModule<ShopModule>().GetShopItemByPackId(group);
  const std::vector<ShopSellView*> cards = m_PackList->GetAllInChildren<ShopSellView>(true);
  for (std::size_t i = 0; i < cards.size(); ++i) {
    // Three packs on five cards leave the last two switched off, and an unknown group, which gives
    // null, switches off all of them.
    const bool isThere = packs && i < packs->size();
    cards[i]->Owner()->SetActive(isThere);
    if (!isThere) continue;
    cards[i]->Show(*(*packs)[i]);
    if (closesWithPurchase)
      cards[i]->onSold = [this] {
        popupResult = "buy";
        ClosePanel();
      };
  }
}

// It closes with the event, but never on a purchase that is under way.
void SpecialCurrencySalePopup::OnUpdate() {
  EventPanel::OnUpdate();
  if (!event_ || !event_->IsTimeout() || InHide()) return;
  // Checked anew with each update, so a popup held open by a purchase closes once no card is
  // selling any more.
  if (std::ranges::none_of(m_PackList->GetAllInChildren<ShopSellView>(), &ShopSellView::IsSelling))
    ClosePanel();
}
