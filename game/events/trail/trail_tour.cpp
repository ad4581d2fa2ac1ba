/*
 * Points at the buy button of an open trail popup while the guide is due and the next present is
 * free; the guide counts as complete once a present is taken.
 */
#include "game/events/trail/trail_tour.h"

#include "game/core/start/game_entry.h"
#include "game/events/offer_trail_popup.h"
#include "game/events/trail/progress_shop_module.h"
#include "game/tutorial/feature_tour.h"
#include "game/ui/panels/ui_manager.h"

static Task<> Point(FTUEUI& screen) {
  ProgressShopModule& shop = GameEntry::GetModule<ProgressShopModule>();
  // Read before the wait: a higher count afterwards proves that she took one. Otherwise the guide
  // stays due.
  const int before = shop.Trail().taken();
  co_await screen.Point("popup_progress_shop/buy");
  if (shop.Trail().taken() > before) shop.CompleteGuide();
}

Task<> TrailTour::Run() {
  const Ref<OfferTrailPopup> popup = GameEntry::GetModule<UIManager>().GetUIByType<OfferTrailPopup>();
  if (popup && GameEntry::GetModule<ProgressShopModule>().inGuide &&
      GameEntry::GetModule<ProgressShopModule>().IsNextFree())
    co_await FeatureTour::Run(popup, &Point);
}
