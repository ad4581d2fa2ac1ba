/*
 * Swings a horizontal scroll view to the page in m_Index. NextPage, PrevPage and ScrollTo change
 * only the index; the movement comes from OnLateUpdate, which pulls the position towards that
 * page. During a drag it measures the speed instead, and OnEndDrag uses this speed or the way
 * covered to choose the page.
 */
#include "game/ui/scrolling/ui_pagination_scroll_view.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"

REGISTER_TYPE(UIPaginationScrollView)

void UIPaginationScrollView::OnCreated() {
  m_ScrollRect = Owner()->Get<ScrollView>();
  if (m_ScrollRect) m_ScrollRect->inertia = false;  // it would pull against the spring
}

int UIPaginationScrollView::ChildCount() const {
  return m_ScrollRect && m_ScrollRect->content
             ? static_cast<int>(m_ScrollRect->content->Owner()->Children().size())
             : 0;
}

float UIPaginationScrollView::PlaceOf(int page) const {
  const int last = ChildCount() - 1;
  // Of five pages, page 1 rests at 0.25.
  return last > 0 ? static_cast<float>(page) / static_cast<float>(last) : 0;
}

void UIPaginationScrollView::SetIndex(int page) {
  m_Index = page;
  const int pages = ChildCount();
  if (pages > 1) m_ScrollRect->SetHorizontalPosition(static_cast<float>(page) / static_cast<float>(pages));
}
void UIPaginationScrollView::NextPage() { ScrollTo(m_Index + 1); }
void UIPaginationScrollView::PrevPage() { ScrollTo(m_Index - 1); }
void UIPaginationScrollView::ScrollTo(int pageNumber) {
  // A number out of range is ignored, so NextPage on the last page stays there.
  if (pageNumber >= 0 && pageNumber < ChildCount()) m_Index = pageNumber;
}

void UIPaginationScrollView::OnBeginDrag(PointerEvent& event) {
  if (!m_ScrollRect) return;
  m_IsDraging = true;
  m_PrevPosition = m_ScrollRect->Position();
  BeginDragEvent(event);
}

void UIPaginationScrollView::OnEndDrag(PointerEvent& event) {
  if (!m_ScrollRect || !m_ScrollRect->content) return;
  // The velocity is in parts of the scroll range, so the width scales it to compare with
  // turnSpeed: 0.1 at a width of 2000 gives 200.
  const float speed = m_Velocity.x * m_ScrollRect->content->Width();
  // The way is counted in pages. With five pages, index 1 and position 0.35 it is 1.4 - 1 = 0.4,
  // enough to turn.
  const float way = Clamp01(m_ScrollRect->Position().x) * static_cast<float>(ChildCount() - 1) -
                    static_cast<float>(m_Index);
  if (std::abs(speed) > turnSpeed)
    ScrollTo(m_Index + (speed > 0 ? 1 : -1));
  else if (std::abs(way) > 0.3f)
    ScrollTo(m_Index + (way > 0 ? 1 : -1));
  m_IsDraging = false;
  EndDragEvent(event);
}

void UIPaginationScrollView::OnLateUpdate() {
  const float delta = FrameClock::Current().delta;
  if (!m_ScrollRect || delta <= 0) return;
  const Vector2 position = m_ScrollRect->Position();
  if (position.x >= -0.0001f && position.x <= 1.0001f) {  // beyond its ends the scroll view springs back
    if (m_IsDraging) {
      m_Velocity = (position - m_PrevPosition) / delta;
    } else {
      // The spring starts with the speed left by the drag, so a swipe flows into the swing.
      const float next = SmoothDamp(position.x, PlaceOf(m_Index), m_Velocity.x, smoothTime, delta);
      m_ScrollRect->SetHorizontalPosition(Clamp01(next));
      const Vector2 moved = m_ScrollRect->Position() - m_PrevPosition;
      // Draws the speed towards the one really measured, by a fifth when delta is 0.02.
      m_Velocity += (moved / delta - m_Velocity) * Clamp01(10 * delta);
    }
  }
  // Also done beyond the ends, so that the next difference spans just one frame.
  m_PrevPosition = m_ScrollRect->Position();
}
