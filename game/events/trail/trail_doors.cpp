// The ways to the trail of presents: its popup and its button at home, and its pieces wherever clothes are shown.
#include "game/common/dress_shops.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/events/offer_trail_popup.h"
#include "game/events/trail/progress_shop_module.h"
#include "game/events/trail/trail_tour.h"

static constexpr const char *popupName = "Progressive_Offer_InActive", *button = "ProgressShop";

static ProgressShopModule& Shop() { return GameEntry::GetModule<ProgressShopModule>(); }

static Task<> Show(std::string source) {
  const Task<bool> popup = OfferTrailPopup::Show("ui/popup_progress_shop", Shop().Trail(), source);
  TrailTour::Run().Forget();
  co_await popup;
  co_await MapButtons::Refresh(button);  // it flies to its place, or leaves with the last present
}

static Task<PopupShowResult> ShowOnce() {
  Shop().CreateEvent();
  if (!Shop().IsActive() || HomePopups::WasShown(popupName)) co_return PopupShowResult::NotShow;
  HomePopups::SetShown(popupName);
  co_await Show("auto");
  co_return PopupShowResult::Ended;
}
HOME_POPUP(popupName, ShowOnce)

static bool HasFlown() { return Shop().Status() && Shop().Status()->isShowButton; }

static const bool isButtonRegistered =
    MapButtons::Register({.name = button,
                          .path = [] { return std::string("ui/progressShop_mapButton"); },
                          .isDue =
                              [] {
                                Shop().CreateEvent();
                                return Shop().IsActive() && (HasFlown() || HomePopups::WasShown(popupName));
                              },
                          .onClick =
                              [] {
                                SendUIInteraction("icon", "progressive_offer", "click");
                                Show("HomeIcon_click").Forget();
                              },
                          .hasDot = [] { return Shop().IsNextFree(); },
                          .isNew = [] { return !HasFlown(); },
                          .markSeen = [] { ProgressShopModule::EditStatus().isShowButton = true; }});

static bool IsSelling(std::string_view dressId) { return Shop().IsSelling(dressId); }

static bool ShowTrailOf(std::string_view dressId) {
  if (!IsSelling(dressId)) return false;
  Show("Dress_click").Forget();
  return true;
}

static const bool isShopRegistered = DressShops::Register({.place = DressShop::ProgressShop,
                                                           .isActive = IsSelling,
                                                           .showPopup = ShowTrailOf,
                                                           .isHidingPieces = true});
