/*
 * Lets a scroll view come to rest on whole pages. Each drag event is first offered to nested_,
 * then goes to ScrollView and, once SetPageCount was called, to the page methods. The end of a
 * drag or a SetPage picks currentPage_, UpdateScrollEndPos turns it into a target from 0 to 1, and
 * OnUpdatePage glides there and reports the arrival. The flags dragging_, updateEnd_ and
 * sendFinish_ tell these steps apart.
 */
#include "game/ui/scrolling/scroll_rect_page.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/scene/rect_transform.h"

REGISTER_TYPE(ScrollRectPage)

void ScrollRectPage::OnCreated() {
  ScrollView::OnCreated();
  if (isParentScroll) nested_.Find(*this);
}

void ScrollRectPage::SetPageCount(int count) {
  usePage_ = true;
  pageCount_ = count;
  // Replaces any DistanceCritical set earlier: a screen 1080 wide gives 162.
  DistanceCritical = Screen::Size().x * 0.15f;
  if (m_Navigation) m_Navigation->SetCount(count);
}

void ScrollRectPage::SetUseDrag(bool use) {
  useDrag_ = use;
  // OnEndDrag returns early once dragging is off, so a drag under way has to be ended here, or
  // OnUpdatePage would go on waiting for it.
  if (!use) dragging_ = false;
}

// ---- fingers

void ScrollRectPage::OnPotentialDrag(PointerEvent& event) {
  ScrollView::OnPotentialDrag(event);
  nested_.TellOfTouch(event);
}

void ScrollRectPage::OnBeginDrag(PointerEvent& event) {
  nested_.Begin(event);
  // Once the event is handed over, nothing here may react to it, or both views would move.
  if (nested_.HandOver<&BeginDragHandler::OnBeginDrag>(event)) return;
  if (!useDrag_ || (DisableDragInAuto && !updateEnd_)) return;
  ScrollView::OnBeginDrag(event);
  if (usePage_) OnBeginDragPage(event);
  OnDragStartAction();
}

void ScrollRectPage::OnDrag(PointerEvent& event) {
  if (nested_.HandOver<&DragHandler::OnDrag>(event)) return;
  if (!useDrag_ || (DisableDragInAuto && !dragging_)) return;
  ScrollView::OnDrag(event);
  if (usePage_) OnDragPage(event);
  OnDragAction(event);
}

void ScrollRectPage::OnEndDrag(PointerEvent& event) {
  if (nested_.HandOver<&EndDragHandler::OnEndDrag>(event)) return;
  if (!useDrag_ || (DisableDragInAuto && !dragging_)) return;
  ScrollView::OnEndDrag(event);
  if (usePage_) OnEndDragPage(event);
}

void ScrollRectPage::OnWheel(PointerEvent& event) {
  if (!nested_.HandOver<&WheelHandler::OnWheel>(event)) ScrollView::OnWheel(event);
}

void ScrollRectPage::OnBeginDragPage(PointerEvent& event) {
  dragging_ = true;
  sendFinish_ = false;
  beginDrag_ = event.position.x;
}

void ScrollRectPage::OnDragPage(PointerEvent& event) { speed_ = event.movement.x; }

void ScrollRectPage::OnEndDragPage(PointerEvent& event) {
  const float way = beginDrag_ - event.position.x;
  // The sign of the way gives the direction, for a flick too. From 800 to 600 the way is 200,
  // which beats 162 and leads to the next page; the clamp holds the first and last page.
  if (std::abs(speed_) > SpeedCritical || std::abs(way) > DistanceCritical)
    currentPage_ = std::clamp(currentPage_ + (way < 0 ? -1 : 1), 0, std::max(0, pageCount_ - 1));
  updateEnd_ = dragging_ = false;
  speed_ = beginDrag_ = 0;
  UpdateScrollEndPos();
  ReportDragEnd(true);
}

void ScrollRectPage::ReportDragEnd(bool animate) {
  OnDragEndAction(currentPage_, animate);
  isInitDragEnd_ = true;
}

// ---- pages

void ScrollRectPage::UpdateScrollEndPos() {
  const int page = std::max(0, currentPage_);
  // Of three pages, page 1 rests at 0.5. A single page rests at 0, which also avoids dividing by
  // zero.
  scrollEnd_ = pageCount_ > 1 ? static_cast<float>(page) / static_cast<float>(pageCount_ - 1) : 0;
  if (m_Navigation) m_Navigation->SetPage(static_cast<float>(currentPage_));
}

void ScrollRectPage::SetPage(int page, bool animate, std::function<void()> onFinish) {
  // A refused call changes nothing: the earlier callback stays in place and no event is raised.
  if (page < 0 || page == currentPage_ || page >= pageCount_) return;
  onPageFinish_ = std::move(onFinish);
  currentPage_ = page;
  UpdateScrollEndPos();
  if (animate)
    sendFinish_ = updateEnd_ = false;
  else if (horizontal)
    SetHorizontalPosition(scrollEnd_);
  ReportDragEnd(animate);
}

void ScrollRectPage::OnUpdate() {
  if (usePage_) OnUpdatePage();
}

void ScrollRectPage::OnUpdatePage() {
  if (dragging_ || sendFinish_) return;
  if (horizontal) {
    // The page glides by itself: neither the swing of the finger nor the spring at an end adds to it.
    StopMoving();
    const float at = Position().x;
    // At 60 frames a second each frame covers a quarter of the way that is left.
    const float next = TweenFunc ? TweenFunc() : Lerp(at, scrollEnd_, 15 * FrameClock::Current().delta);
    SetHorizontalPosition(next);
    const float width = content ? content->Width() : 0;
    // The rest is measured in units of the content: 0.0005 of a width of 3000 is 1.5, near enough
    // to snap.
    if (std::abs(Position().x - scrollEnd_) * width < 2) {
      SetHorizontalPosition(scrollEnd_);
      updateEnd_ = true;
    }
  }
  if (!updateEnd_) return;
  sendFinish_ = isInitMove_ = true;  // before the calls: they may set the next page
  // A copy is called, because the callback may call SetPage, which replaces onPageFinish_ while it
  // is still running.
  const std::function<void()> finished = onPageFinish_;
  if (finished) finished();
  OnMoveEndAction(currentPage_);
}
