// The ways to the daily offers: popups and a button at home, and the pieces in them wherever clothes are shown.
#include "game/common/dress_shops.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/shop/offers/shop_offer_popup.h"
#include "game/shop/shop_module.h"
#include "game/shop/shop_save_data.h"

static DailyOffers& Offers() { return GameEntry::GetModule<ShopModule>().DailyOffers(); }

static Task<> Show(Ref<ShopItemBigCard> offer, std::string source, OfferTurn turn = {}) {
  offer->StartTimerIfNeed();
  co_await ShopOfferPopup::Show(offer, "ui/" + offer->Offer().popup, offer->EndDate(), source, turn);
}

static Task<PopupShowResult> ShowNextOffer() {
  const Ref<ShopItemBigCard> offer = Offers().TakeUnseen();
  if (!offer) co_return PopupShowResult::NotShow;
  co_await Show(offer, "auto");
  Offers().wereShown = true;
  co_await MapButtons::Refresh("DailyOffer");
  co_return PopupShowResult::Ended;
}
HOME_POPUP("Exclusive_Pack_InActive", ShowNextOffer)
static const bool areOthersRegistered = HomePopups::Register("Special_Deal_InActive", ShowNextOffer) &&
                                        HomePopups::Register("Special_Offer_InActive", ShowNextOffer);

static Task<> ShowAllOffers() {
  SendUIInteraction("icon", "daily_offer", "click");
  const DailyOffers::Cards offers = Offers().GetShopItems(3);
  for (std::size_t i = 0; i < offers.size(); ++i)
    co_await Show(offers[i], "requiredClick", {i + 1, offers.size()});
  co_await MapButtons::Refresh("DailyOffer");  // it leaves with the last one
}

static bool HasFlown() { return ShopSaveData::Read().dailyOfferMapButtonFlied; }

// The first popup introduces the button.
static const bool isButtonRegistered = MapButtons::Register(
    {.name = "DailyOffer",
     .path = [] { return std::string("ui/DailyOfferMapButton"); },
     .isDue = [] { return (Offers().wereShown || HasFlown()) && !Offers().GetShopItems(1).empty(); },
     .onClick = [] { ShowAllOffers().Forget(); },
     .isNew = [] { return !HasFlown(); },
     .markSeen = [] { ShopSaveData::Edit().dailyOfferMapButtonFlied = true; }});

// Out of its window it counts as running for as long as she looks at it.
static Task<> ShowWhenever(Ref<ShopItemBigCard> offer) {
  if (!offer->IsExpired()) co_return co_await Show(offer, "requiredClick");
  offer->_ignoreTimeExpired = true;
  co_await ShopOfferPopup::Show(offer, "ui/" + offer->Offer().popup, {}, "requiredClick").Ended();
  offer->_ignoreTimeExpired = false;
}

static bool ShowOfferOf(std::string_view dressId) {
  if (!Offers().IsSelling(dressId)) return false;
  const Ref<ShopItemBigCard> offer = Offers().FindByDress(dressId);
  SendUIInteraction("icon", offer->Offer().id, "click");
  ShowWhenever(offer).Forget();
  return true;
}

static const bool isShopRegistered =
    DressShops::Register({.place = DressShop::Shop,
                          .isActive = [](std::string_view dressId) { return Offers().IsSelling(dressId); },
                          .showPopup = ShowOfferOf,
                          .isHidingPieces = true});
