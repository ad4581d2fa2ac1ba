// The ways to the trail of presents: its popup and its button at home, and its pieces wherever clothes are shown.
#include "game/common/dress_shops.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/events/offer_trail_popup.h"
#include "game/events/trail/progress_shop_module.h"

static constexpr const char *popup = "Progressive_Offer_InActive", *button = "ProgressShop";

static ProgressShopModule& Shop() { return GameEntry::ProgressShopModule(); }

static Task<> Show(std::string source) {
  co_await OfferTrailPopup::Show("ui/popup_progress_shop", Shop().Trail(), source);
  co_await MapButtons::Refresh(button);  // it flies to its place, or leaves with the last present
}

static Task<PopupShowResult> ShowOnce() {
  Shop().CreateEvent();
  if (!Shop().IsActive() || HomePopups::WasShown(popup)) co_return PopupShowResult::NotShow;
  HomePopups::SetShown(popup);
  co_await Show("auto");
  co_return PopupShowResult::Ended;
}
HOME_POPUP(popup, ShowOnce)

static bool HasFlown() { return Shop().Status() && Shop().Status()->isShowButton; }

static bool IsNextFree() {
  if (!Shop().IsActive()) return false;
  return Shop().Trail().steps[std::size_t(Shop().Status()->step)]->PurchaseType() == EPurchaseType::Free;
}

static const bool isButtonRegistered =
    MapButtons::Register({.name = button,
                          .path = [] { return std::string("ui/progressShop_mapButton"); },
                          .isDue =
                              [] {
                                Shop().CreateEvent();
                                return Shop().IsActive() && (HasFlown() || HomePopups::WasShown(popup));
                              },
                          .onClick =
                              [] {
                                SendUIInteraction("icon", "progressive_offer", "click");
                                Show("HomeIcon_click").Forget();
                              },
                          .hasDot = IsNextFree,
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
