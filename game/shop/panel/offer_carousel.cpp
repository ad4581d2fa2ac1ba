#include "game/shop/panel/offer_carousel.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "game/core/start/game_entry.h"
#include "game/shop/panel/shop_pack_view.h"
#include "game/shop/shop_module.h"
#include "game/ui/scrolling/scroll_navigation.h"

REGISTER_TYPE(OfferCarousel)

void OfferCarousel::Fill() {
  const DailyOffers::Cards offers = GameEntry::ShopModule().DailyOffers().GetShopItems(3, true);
  count_ = int(offers.size());
  Owner()->Parent()->SetActive(count_ > 0);
  while (pages_.size() < offers.size()) {
    pages_.push_back(Instantiate<ShopPackView>("parts/OfferPage", content->Owner()));
    pages_.back()->onSold = [this] { Fill(); };
  }
  for (std::size_t i = 0; i < pages_.size(); ++i) {
    pages_[i]->Owner()->SetActive(i < offers.size());
    if (i < offers.size()) ShowOffer(*pages_[i], *offers[i]);
  }
  ShowDots();
  PlacePages();
}

void OfferCarousel::ShowOffer(ShopPackView& page, ShopItemBigCard& offer) {
  page.Show(offer);
  if (offer.IsLocked())
    page.ShowLock(offer.UnlockLevel());
  else
    page.ShowTime(offer.EndDate(), [this, &page] {
      if (!page.IsSelling()) Fill();
    });
}

void OfferCarousel::ShowDots() {
  if (dotRow_) dotRow_->Destroy();
  shownDot_ = -1;
  dots->SetActive(count_ > 1);
  if (count_ < 2) return;
  dotRow_ = Instantiate("parts/PageDots", dots.Get());
  dotRow_->Get<ScrollNavigation>()->SetCount(count_);
}

float OfferCarousel::Place() const { return -content->anchoredPosition.x / step; }

// Each page stands in that turn of the ring which is nearest to the middle.
void OfferCarousel::PlacePages() {
  if (count_ == 0) return;
  const float place = Place(), count = float(count_);
  for (int i = 0; i < count_; ++i) {
    const float turn = std::round((place - float(i)) / count);
    pages_[i]->Owner()->Rect()->anchoredPosition.x = (float(i) + turn * count) * step;
  }
  const int dot = (int(std::lround(place)) % count_ + count_) % count_;
  if (count_ > 1 && dot != shownDot_) dotRow_->Get<ScrollNavigation>()->SetPage(float(shownDot_ = dot));
}

void OfferCarousel::GlideTo(float place) {
  Tween::CancelAll(content->Owner());
  Tween::Value(content->Owner(), content->anchoredPosition.x, -place * step, 0.45f, [this](float x) {
    content->anchoredPosition.x = x;
  }).Easing(Ease::CubicOut);
}

void OfferCarousel::OnPotentialDrag(PointerEvent& event) {
  ScrollRectCustom::OnPotentialDrag(event);
  isTurning_ = false;
}

void OfferCarousel::OnBeginDrag(PointerEvent& event) {
  ScrollRectCustom::OnBeginDrag(event);
  if (!IsDragging()) return;  // it moves the list
  Tween::CancelAll(content->Owner());
  placeAtGrab_ = std::round(Place());
}

void OfferCarousel::OnEndDrag(PointerEvent& event) {
  const bool wasDragged = IsDragging();
  ScrollRectCustom::OnEndDrag(event);
  if (!wasDragged) return;
  constexpr float enough = 0.12f;  // of a page
  const float moved = Place() - placeAtGrab_;
  GlideTo(std::abs(moved) < enough ? placeAtGrab_ : moved > 0 ? std::ceil(Place()) : std::floor(Place()));
}

void OfferCarousel::OnDisabled() {
  ScrollRectCustom::OnDisabled();
  if (content) content->anchoredPosition.x = -std::round(Place()) * step;
}

void OfferCarousel::OnLateUpdate() {
  ScrollRectCustom::OnLateUpdate();
  PlacePages();
  if (!isTurning_ || count_ < 2) return;
  waited_ += FrameClock::Current().delta;
  if (waited_ < seconds) return;
  waited_ = 0;
  GlideTo(std::round(Place()) + 1);
}
