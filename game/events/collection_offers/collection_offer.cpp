/*
 * Opens an offer's popup for a piece that she taps, and refreshes its home button afterwards.
 */
#include "game/events/collection_offers/collection_offer.h"

#include "game/core/analytics/ui_interaction.h"

static Task<> Show(CollectionOffer* offer, std::string dressId) {
  co_await offer->OpenFor(dressId, "Dress_click");
  co_await MapButtons::Refresh(std::string(offer->Form().name));  // it leaves with what she has bought
}

bool CollectionOffer::ShowFor(std::string_view dressId) {
  if (!IsSelling(dressId)) return false;
  SendUIInteraction("icon", std::string(dressId), "click");
  // The id is copied because the task may outlive the view that was passed in.
  Show(this, std::string(dressId)).Forget();
  return true;
}

void CollectionOffer::PresentAnew() const { HomePopups::Renew(form_.popup); }
