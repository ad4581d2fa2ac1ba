/*
 * Shows the daily offers as pages of a ring and fills it anew when one is sold or runs out. Pages
 * are made as they are needed, kept in offers_ and used again for other offers. Declining one goes
 * to TurnAgain without a refill.
 */
#include "game/shop/panel/offer_carousel.h"

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/shop/panel/shop_counter.h"
#include "game/shop/panel/shop_pack_view.h"
#include "game/shop/shop_module.h"

REGISTER_TYPE(OfferCarousel)

void OfferCarousel::Fill() {
  const DailyOffers::Cards offers = GameEntry::GetModule<ShopModule>().DailyOffers().GetShopItems(3, true);
  Owner()->Parent()->SetActive(!offers.empty());
  while (offers_.size() < offers.size()) {
    offers_.push_back(Instantiate<ShopPackView>("parts/OfferPage", content->Owner()));
    offers_.back()->onSold = [this] { Fill(); };
    offers_.back()->onDeclined = [this] { TurnAgain(); };
  }
  std::vector<Ref<SceneObject>> shown;
  for (std::size_t i = 0; i < offers_.size(); ++i) {
    // Pages are hidden, not removed: after three offers, a refill with one keeps three pages and
    // hides two.
    offers_[i]->Owner()->SetActive(i < offers.size());
    if (i >= offers.size()) continue;
    ShowOffer(*offers_[i], *offers[i]);
    shown.push_back(offers_[i]->Owner());
  }
  SetPages(std::move(shown));
}

void OfferCarousel::ShowOffer(ShopPackView& page, ShopItemBigCard& offer) {
  page.Show(offer);
  page.onPress = [this, &page, name = offer.PackID() + "_banner"] {
    // Read from the carousel and not from the page, whose own counter may still hold the name from
    // an earlier press.
    ShopVisit visit = ShopCounter::VisitAt(*this);
    visit.shop = name;
    page.Owner()->GetOrAdd<ShopCounter>()->visit = std::move(visit);
    SendUIInteraction("storebanner", name, "click");
  };
  if (offer.IsLocked())
    page.ShowLock(offer.UnlockLevel());
  else
    page.ShowTime(offer.EndDate(), [this, &page] {
      // A page in the middle of a purchase isn't given another offer when its time runs out.
      if (!page.IsSelling()) Fill();
    });
}
