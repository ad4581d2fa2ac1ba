// The ways to the starter offer: its popup and its button at home, and its pieces wherever clothes are shown.
#include "game/common/dress_shops.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/shop/offers/shop_offer_popup.h"
#include "game/shop/offers/starter_offer.h"

static constexpr const char* popupName = "StarterOffer_ActivityPopup";

static StarterOfferModule& Offer() { return GameEntry::GetModule<StarterOfferModule>(); }

static Task<> Show(std::string source) {
  const Ref<ShopItem> pack = Offer().Current();
  if (!pack) co_return;  // its button may be tapped while it leaves
  Offer().SetStart();
  const std::string panel = Format("ui/{0}_{1}", popupName, pack->Config().index);
  co_await ShopOfferPopup::Show(pack, panel, Offer().EndTime(), source);
  co_await MapButtons::Refresh("StarterOffer");  // it flies to its place, or leaves with what she has bought
}

static Task<PopupShowResult> ShowOnce() {
  Offer().CreateEvent();
  if (HomePopups::WasShown(popupName) || !Offer().Current()) co_return PopupShowResult::NotShow;
  HomePopups::SetShown(popupName);
  co_await Show("auto");
  co_return PopupShowResult::Ended;
}
HOME_POPUP(popupName, ShowOnce)

static bool HasFlown() {
  const auto& packs = GameEntry::GetModule<StorageManager>().StorageData().starterOfferData->list;
  return packs.empty() || packs.back().isButtonFlyPlayed;
}

static const bool isButtonRegistered = MapButtons::Register(
    {.name = "StarterOffer",
     .path = [] { return std::string("ui/StarterOfferMapButton"); },
     .isDue = [] { return Offer().Current() && Offer().HasStarted(); },  // her first look was at the popup
     .onClick =
         [] {
           SendUIInteraction("icon", "starter_pack_offer", "click");
           Show("HomeIcon_click").Forget();
         },
     .endTime = [] { return Offer().EndTime(); },
     .isNew = [] { return !HasFlown(); },
     .markSeen =
         [] {
           GameEntry::GetModule<StorageManager>().Edit().starterOfferData->list.back().isButtonFlyPlayed =
               true;
         }});

static bool IsSelling(std::string_view dressId) { return Offer().IsSelling(dressId); }

static bool ShowOfferOf(std::string_view dressId) {
  if (!IsSelling(dressId)) return false;
  SendUIInteraction("icon", std::string(dressId), "click");
  Show("Dress_click").Forget();
  return true;
}

static const bool isShopRegistered =
    DressShops::Register({.place = DressShop::StarterOffer, .isActive = IsSelling, .showPopup = ShowOfferOf});
