// OfferCarousel: today's offers as large pages in a ring. Whatever is sold or runs out makes room for the next one.
#pragma once
#include "game/shop/offers/daily_offers.h"
#include "game/ui/scrolling/carousel_view.h"

class ShopPackView;

class OfferCarousel : public CarouselView {
 public:
  void Fill();  // without offers its section is hidden
  COMPONENT(CarouselView)

 private:
  void ShowOffer(ShopPackView& page, ShopItemBigCard& offer);
  std::vector<Ref<ShopPackView>> offers_;
};
