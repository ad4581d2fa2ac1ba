/*
 * Turns the place of an entry into the anchored y of the content, which runs from 0 at the start
 * of the list to LastPosition at its end, and then sets it or glides to it. TopOf measures the
 * entry, the spacing methods add the room around it, and Clamped keeps the result in range. The
 * room depends on the dictionary from SetItemDict, so it has to match the list before a move is
 * asked for.
 */
#include "game/ui/scrolling/scroll_rect_move_tool.h"

#include <algorithm>

#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/scroll_view.h"

ScrollRectMoveTool::ScrollRectMoveTool(ScrollView* list) : m_ScrollRect(list) {}

bool ScrollRectMoveTool::IsFirst(const RectTransform* target) const {
  const int* place = items_.Find(target);
  // An entry that is not in the dictionary is neither first nor last, so it gets the plain spacing
  // instead of the padding.
  return place && *place == 0;
}
bool ScrollRectMoveTool::IsEnd(const RectTransform* target) const {
  const int* place = items_.Find(target);
  return place && *place + 1 == static_cast<int>(items_.size());
}
float ScrollRectMoveTool::GetTopSpacing(const RectTransform* target) const {
  // With padding 20, spacing 10, topSpacingExtra 3 and topExtra 5, the first entry gets 25 and any
  // other 18.
  return (IsFirst(target) ? padding.top : spacing + topSpacingExtra) + topExtra;
}
float ScrollRectMoveTool::GetBottomSpacing(const RectTransform* target) const {
  return (IsEnd(target) ? padding.bottom : spacing) + bottomExtra;
}
float ScrollRectMoveTool::GetMoveTime(float distance) const {
  // The time grows with the distance: 1000 units take 0.7 at moveSpeed 1 and 0.35 at moveSpeed 2.
  return std::abs(distance) * 0.0007f / moveSpeed;
}

// ---- places

float ScrollRectMoveTool::ViewHeight() const { return m_ScrollRect->ViewSize().y; }
float ScrollRectMoveTool::ContentHeight() const { return m_ScrollRect->content->Height(); }
float ScrollRectMoveTool::LastPosition() const { return std::max(0.0f, ContentHeight() - ViewHeight()); }
// Takes an offset of 0 or less from the upper edge and flips its sign. With a view of 600 and a
// content of 1000, -300 gives 300 and -700 gives 400. A list shorter than the view stays at 0.
float ScrollRectMoveTool::Clamped(float top) const { return std::clamp(-top, 0.0f, LastPosition()); }

float ScrollRectMoveTool::TopOf(const RectTransform& target) const {
  const RectTransform& content = *m_ScrollRect->content;
  Vector3 corners[4];
  target.WorldCorners(corners);
  // The way through world space lets an entry sit deeper in the content than its direct children.
  return content.Owner()->ToLocal(corners[1]).y - content.LocalRect().Top();
}

float ScrollRectMoveTool::GetTopPosY(const RectTransform& target) const {
  return Clamped(GetTopSpacing(&target) + TopOf(target));
}
float ScrollRectMoveTool::GetMiddlePosY(const RectTransform& target) const {
  return Clamped(ViewHeight() * 0.5f + TopOf(target) - target.Height());
}

bool ScrollRectMoveTool::InViewPort(const RectTransform* target) const {
  if (!target) return false;
  // The entry's upper edge measured from that of the view, negative when below it. With the
  // content at 200 and TopOf at -300 this is -100.
  const float top = m_ScrollRect->content->anchoredPosition.y + TopOf(*target);
  return GetTopSpacing(target) + top <= 0 &&
         ViewHeight() + top - GetBottomSpacing(target) - target->Height() >= 0;
}

// ---- at once

void ScrollRectMoveTool::SetContentY(float position) { m_ScrollRect->content->anchoredPosition.y = position; }

void ScrollRectMoveTool::SetTop(const RectTransform& target) { SetContentY(GetTopPosY(target)); }
void ScrollRectMoveTool::SetMiddle(const RectTransform* target) {
  if (target) SetContentY(GetMiddlePosY(*target));
}
void ScrollRectMoveTool::SetBottom(const RectTransform* target) {
  if (target)
    SetContentY(Clamped(ViewHeight() + TopOf(*target) - target->Height() - GetBottomSpacing(target)));
}

// ---- gliding

void ScrollRectMoveTool::MoveToTop(const RectTransform& target, const EndAction& endAction) {
  MovePositionY(GetTopPosY(target), endAction);
}
void ScrollRectMoveTool::MoveToMiddle(const RectTransform& target, const EndAction& endAction) {
  MovePositionY(GetMiddlePosY(target), endAction);
}

void ScrollRectMoveTool::MoveToViewPort(const RectTransform* target, const EndAction& endAction) {
  // With no target or nothing to move, the callback still comes, at once, before this method
  // returns.
  if (!target || InViewPort(target)) {
    if (endAction) endAction();
    return;
  }
  const float above = GetTopSpacing(target) + TopOf(*target);
  // The upper side is tested first, so an entry too tall for the view is aligned by its top when
  // that is cut off.
  if (above + m_ScrollRect->content->anchoredPosition.y > 0)
    return MovePositionY(std::max(0.0f, -above), endAction);
  // For an entry of 100 with 10 below it, a view of 600 and TopOf at -900, the content must go to
  // 410.
  const float below = target->Height() + GetBottomSpacing(target) - ViewHeight() - TopOf(*target);
  MovePositionY(std::min(LastPosition(), below), endAction);
}

// The position is taken as given, without Clamped; the callers above limit it beforehand.
void ScrollRectMoveTool::MovePositionY(float position, const EndAction& endAction) {
  // The scroll view's own motion and the previous glide must end first, or they would change the
  // same y.
  m_ScrollRect->StopMoving();
  Tween::Cancel(_mMoveID);
  const float offset = position - m_ScrollRect->content->anchoredPosition.y;
  _mMoveID = Tween::Value(m_ScrollRect->Owner(), 0, 1, GetMoveTime(offset),
                          [list = m_ScrollRect, offset, done = 0.0f](float value) mutable {
                            if (!list || !list->content) return;
                            // Only the step since the last call is added, so a drag in between is
                            // kept. With an offset of 200, going from 0.5 to 0.6 adds 20.
                            list->content->anchoredPosition.y += offset * value - done;
                            done = offset * value;
                          })
                 .Easing(Ease::SineIn)
                 .OnDone(endAction);
}

void ScrollRectMoveTool::MovePositionY(float position, float moveTime, Ease easing,
                                       const EndAction& endAction) {
  m_ScrollRect->StopMoving();
  Tween::Cancel(_mMoveID);
  const float start = m_ScrollRect->content->anchoredPosition.y;
  // This one writes absolute positions, so a drag meanwhile is overwritten at the next step.
  _mMoveID = Tween::Value(m_ScrollRect->Owner(), start, position, moveTime,
                          [list = m_ScrollRect](float value) {
                            if (list && list->content) list->content->anchoredPosition.y = value;
                          })
                 .Easing(easing)
                 .OnDone(endAction);
}
