#include "game/events/collection_offers/collection_offer.h"

#include "game/core/analytics/ui_interaction.h"

static Task<> Show(CollectionOffer* offer, std::string dressId, std::string source) {
  if (dressId.empty() && !offer->IsActive()) co_return;  // its button may be tapped while it leaves
  co_await (dressId.empty() ? offer->Open(source) : offer->OpenFor(dressId, source));
  // It flies to its place, or leaves with what she has bought.
  co_await MapButtons::Refresh(std::string(offer->Form().name));
}

Task<PopupShowResult> CollectionOffer::ShowOnce() {
  if (!IsActive() || HomePopups::WasShown(form_.popup)) co_return PopupShowResult::NotShow;
  HomePopups::SetShown(form_.popup);
  co_await Show(this, {}, "auto");
  co_return PopupShowResult::Ended;
}

void CollectionOffer::Tap() {
  SendUIInteraction("icon", std::string(form_.report), "click");
  Show(this, {}, "HomeIcon_click").Forget();
}

bool CollectionOffer::ShowFor(std::string_view dressId) {
  if (!IsSelling(dressId)) return false;
  SendUIInteraction("icon", std::string(dressId), "click");
  Show(this, std::string(dressId), "Dress_click").Forget();
  return true;
}

// What has a price introduces itself after a mission; until then its button waits.
bool CollectionOffer::IsButtonDue() const {
  return IsActive() && (IsButtonSeen() || HomePopups::WasShown(form_.popup));
}

void CollectionOffer::PresentAnew() const { HomePopups::Renew(form_.popup); }
