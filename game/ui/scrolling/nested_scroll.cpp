/*
 * Decides whether a drag belongs to a scroll view or to the one around it. ScrollRectCustom leaves
 * this to NestedScroll: Find notes the outer view at creation, Begin fixes the direction of each
 * drag, and HandOver sends the events that follow to the outer view if that direction is not the
 * inner one's. ScrollRectChildView finds its parent at a drag and calls it directly.
 */
#include "game/ui/scrolling/nested_scroll.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(ScrollRectCustom)
REGISTER_TYPE(ScrollRectChildView)
REGISTER_TYPE(CannotDragButton)
EScrollDir DirectionOfDrag(const PointerEvent& event) {
  const Vector2 way = event.position - event.pressPosition;
  return std::abs(way.x) > std::abs(way.y) ? EScrollDir::Horizontal : EScrollDir::Vertical;
}

static ScrollView* Around(const ScrollView& inner) {
  // Starts at the parent, so that the search cannot end at the inner view itself.
  const SceneObject* parent = inner.Owner()->Parent();
  return parent ? parent->GetInParents<ScrollView>() : nullptr;
}

void NestedScroll::Find(const ScrollView& inner) {
  outer_ = Around(inner);
  own_ = inner.horizontal ? EScrollDir::Horizontal : EScrollDir::Vertical;
  // Until a first drag sets a direction, HandOver returns false and events stay with the inner
  // view.
  drag_ = own_;
}

void NestedScroll::Begin(const PointerEvent& event) {
  if (outer_) drag_ = DirectionOfDrag(event);
}

void NestedScroll::TellOfTouch(PointerEvent& event) const {
  // Told whatever the direction, which is not known yet when the finger only touches.
  if (outer_) Dispatch<&PotentialDragHandler::OnPotentialDrag>(outer_->Owner(), event);
}

void ScrollRectCustom::OnCreated() {
  ScrollView::OnCreated();
  nested_.Find(*this);
}

void ScrollRectCustom::OnPotentialDrag(PointerEvent& event) {
  ScrollView::OnPotentialDrag(event);
  nested_.TellOfTouch(event);
}

void ScrollRectCustom::OnBeginDrag(PointerEvent& event) {
  // Has to come first, because HandOver compares the direction that it sets.
  nested_.Begin(event);
  if (!nested_.HandOver<&BeginDragHandler::OnBeginDrag>(event)) ScrollView::OnBeginDrag(event);
}
void ScrollRectCustom::OnDrag(PointerEvent& event) {
  if (!nested_.HandOver<&DragHandler::OnDrag>(event)) ScrollView::OnDrag(event);
}
void ScrollRectCustom::OnEndDrag(PointerEvent& event) {
  if (!nested_.HandOver<&EndDragHandler::OnEndDrag>(event)) ScrollView::OnEndDrag(event);
}
void ScrollRectCustom::OnWheel(PointerEvent& event) {
  if (!nested_.HandOver<&WheelHandler::OnWheel>(event)) ScrollView::OnWheel(event);
}

void ScrollRectChildView::OnBeginDrag(PointerEvent& event) {
  if (!_parentScrollRect) _parentScrollRect = Around(*this);
  const Vector2 way = event.position - event.pressPosition;
  // Unlike in DirectionOfDrag, a tie is horizontal here: (10, -10) stays with the strip.
  _isDragHorizontal = std::abs(way.y) <= std::abs(way.x);
  if (_isDragHorizontal)
    ScrollView::OnBeginDrag(event);
  else if (_parentScrollRect)
    _parentScrollRect->OnBeginDrag(event);
}

void ScrollRectChildView::OnDrag(PointerEvent& event) {
  ScrollView::OnDrag(event);
  const bool isDownward = std::abs(event.movement.y) > std::abs(event.movement.x);
  // Needs both a drag that began vertically and a step that is mostly vertical, up or down: after
  // such a start (3, -8) is passed on, (8, -3) is not.
  if (isDownward && !_isDragHorizontal && _parentScrollRect) _parentScrollRect->OnDrag(event);
}

void ScrollRectChildView::OnEndDrag(PointerEvent& event) {
  ScrollView::OnEndDrag(event);
  if (_parentScrollRect) _parentScrollRect->OnEndDrag(event);
}
