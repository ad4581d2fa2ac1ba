/*
 * The content scrolls on without end, while the pages are moved by whole turns of the ring to stay
 * near the middle. Place() reads the content's offset as a page number that may be negative or
 * exceed the count. Drags and the timer both end in GlideTo, which tweens that offset, and
 * OnLateUpdate then puts the pages where the offset needs them.
 */
#include "game/ui/scrolling/carousel_view.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "game/ui/scrolling/scroll_navigation.h"

REGISTER_TYPE(CarouselView)

void CarouselView::SetPages(std::vector<Ref<SceneObject>> pages) {
  pages_ = std::move(pages);
  horizontal = pages_.size() > 1;
  isTurning_ = true;
  // Comes before PlacePages, which reports the page to the new row; the reset of shownDot_ to -1
  // makes sure that it does.
  ShowDots();
  PlacePages();
}

void CarouselView::ShowDots() {
  if (dotRow_) dotRow_->Destroy();
  shownDot_ = -1;
  dots->SetActive(pages_.size() > 1);
  if (pages_.size() < 2) return;
  dotRow_ = Instantiate("parts/PageDots", dots.Get());
  dotRow_->Get<ScrollNavigation>()->SetCount(int(pages_.size()));
}

float CarouselView::Place() const { return -content->anchoredPosition.x / step; }

// Each page stands in that turn of the ring which is nearest to the middle.
void CarouselView::PlacePages() {
  if (pages_.empty()) return;
  const float place = Place();
  const int count = int(pages_.size());
  for (int i = 0; i < count; ++i) {
    // With 5 pages and place 6, page 1 gets round(5 / 5) = 1 turn and stands at 6, while page 4
    // gets round(2 / 5) = 0 and stays at 4.
    const float turn = std::round((place - float(i)) / float(count));
    pages_[i]->Rect()->anchoredPosition.x = (float(i) + turn * float(count)) * step;
  }
  // The remainder of a negative number is negative in C++, hence the second step: place -1 of 5
  // gives -1, then 4.
  const int dot = (int(std::lround(place)) % count + count) % count;
  if (count > 1 && dot != shownDot_) dotRow_->Get<ScrollNavigation>()->SetPage(float(shownDot_ = dot));
}

void CarouselView::GlideTo(float place) {
  Tween::CancelAll(content->Owner());
  Tween::Value(content->Owner(), content->anchoredPosition.x, -place * step, 0.45f, [this](float x) {
    content->anchoredPosition.x = x;
  }).Easing(Ease::CubicOut);
}

void CarouselView::OnPotentialDrag(PointerEvent& event) {
  ScrollRectCustom::OnPotentialDrag(event);
  isTurning_ = false;
}

void CarouselView::OnBeginDrag(PointerEvent& event) {
  ScrollRectCustom::OnBeginDrag(event);
  if (!IsDragging()) return;  // it moves the list
  Tween::CancelAll(content->Owner());
  placeAtGrab_ = std::round(Place());
}

void CarouselView::OnEndDrag(PointerEvent& event) {
  // Asked before the base class ends the drag, since the answer is needed afterwards.
  const bool wasDragged = IsDragging();
  ScrollRectCustom::OnEndDrag(event);
  if (!wasDragged) return;
  constexpr float enough = 0.12f;  // of a page
  const float moved = Place() - placeAtGrab_;
  // Grabbed at 2, a release at 2.05 returns to 2, one at 2.3 goes on to 3 and one at 1.8 back to
  // 1.
  GlideTo(std::abs(moved) < enough ? placeAtGrab_ : moved > 0 ? std::ceil(Place()) : std::floor(Place()));
}

void CarouselView::OnDisabled() {
  ScrollRectCustom::OnDisabled();
  // Settles on a whole page, so that the view is not left halfway through a glide.
  if (content) content->anchoredPosition.x = -std::round(Place()) * step;
}

void CarouselView::OnLateUpdate() {
  ScrollRectCustom::OnLateUpdate();
  PlacePages();
  if (!isTurning_ || pages_.size() < 2) return;
  waited_ += FrameClock::Current().delta;
  if (waited_ < seconds) return;
  waited_ = 0;
  GlideTo(std::round(Place()) + 1);
}
