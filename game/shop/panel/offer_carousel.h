// OfferCarousel: today's offers as large pages in a ring. It turns by itself until she touches it. Whatever is sold or
// runs out makes room for the next one.
#pragma once
#include <vector>

#include "game/shop/offers/daily_offers.h"
#include "game/ui/scrolling/nested_scroll.h"

class ShopPackView;

class OfferCarousel : public ScrollRectCustom {
 public:
  Ref<SceneObject> dots;
  float step = 794;   // from one page to the next
  float seconds = 4;  // that each page stays

  void Fill();  // without offers its section is hidden
  void OnPotentialDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  COMPONENT(ScrollRectCustom, dots, step, seconds)

 protected:
  void OnDisabled() override;
  void OnLateUpdate() override;

 private:
  void ShowOffer(ShopPackView& page, ShopItemBigCard& offer);
  void ShowDots();
  void PlacePages();
  void GlideTo(float place);
  float Place() const;  // which page is in the middle; it goes on counting around the ring

  std::vector<Ref<ShopPackView>> pages_;
  Ref<SceneObject> dotRow_;
  int shownDot_ = -1, count_ = 0;
  float placeAtGrab_ = 0, waited_ = 0;
  bool isTurning_ = true;
};
