// The way to the trail of presents.
#include "game/common/home_doors.h"
#include "game/core/start/game_entry.h"
#include "game/events/offer_trail_popup.h"
#include "game/events/trail/progress_shop_module.h"
#include "game/events/trail/trail_tour.h"

static ProgressShopModule& Shop() { return GameEntry::GetModule<ProgressShopModule>(); }

static bool IsOn() {
  // Checking the door is also what brings the trail: it is asked for before the state is read, so
  // a player who has just become due sees it at this very check.
  Shop().CreateEvent();
  return Shop().IsActive();
}

static Task<PopupShowResult> Show(std::string source) {
  const Task<bool> popup = OfferTrailPopup::Show("ui/popup_progress_shop", Shop().Trail(), std::move(source));
  // Starts after the popup and runs beside it: the tour looks for the open popup and ends at once
  // when it finds none.
  TrailTour::Run().Forget();
  co_await popup;
  co_return PopupShowResult::Ended;
}

static const bool hasDoor = HomeDoors::Register(
    {.name = "ProgressShop",
     .isOn = &IsOn,
     .open = &Show,
     .isKnown = [] { return Shop().Status() ? &Shop().Status()->isShowButton : nullptr; },
     .popup = "Progressive_Offer_InActive",
     .hasDot = [] { return Shop().IsNextFree(); },
     .pieces = {.isActive = [](std::string_view id) { return Shop().IsSelling(id); }, .isHidingPieces = true},
     .report = "progressive_offer"});
