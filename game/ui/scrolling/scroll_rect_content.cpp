/*
 * Reacts to the scrolling of a ScrollView, along one axis. The base class finds the view, settles
 * the axis and subscribes OnScrolled. One subclass then scales each child of the content by its
 * distance from the middle of the view, the other carries items from one end of the row to the
 * other and reports which row of data they now stand for.
 */
#include "game/ui/scrolling/scroll_rect_content.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "game/core/log/log_util.h"

REGISTER_TYPE(ScrollRectContent)
REGISTER_TYPE(ScrollRectContentAnimation)
REGISTER_TYPE(ScrollRectContentLoop)

void ScrollRectContent::OnCreated() {
  if (!_scrollRect) _scrollRect = Owner()->Get<ScrollView>();
  if (!_scrollRect) return LogUtil::LogError("ScrollRect is null");
  // With both axes on, vertical wins. With neither, the direction stays None and MoveItemLoop does
  // nothing.
  if (_scrollRect->vertical)
    _direction = ScrollDirection::Vertical;
  else if (_scrollRect->horizontal)
    _direction = ScrollDirection::Horizontal;
  _scrollRect->onScrolled.Add<&ScrollRectContent::OnScrolled>(this);
}

void ScrollRectContentAnimation::SetCellScale() {
  if (!_scrollRect || !_scrollRect->content) return;
  const SceneObject* content = _scrollRect->content->Owner();
  const Vector2 middle = _scrollRect->ViewSize() * 0.5f - Vector2(content->LocalPosition());
  for (const Ref<SceneObject>& child : content->Children()) {
    const Vector2 away = Vector2(child->LocalPosition()) - middle;
    const float distance = std::abs(_direction == ScrollDirection::Horizontal ? away.x : away.y);
    // With a _scaleValue of 300, an entry in the middle reads the curve at 1, one 150 away at 0.5,
    // and one 300 or more away at 0.
    const float value = _scaleCurve.At(Clamp01(1 - distance / _scaleValue));
    if (setImmediate) child->SetLocalScale({value, value, value});
    AnimationAction(child.Get(), value);
  }
}

void ScrollRectContentLoop::MoveItemLoop(Vector2) {
  if (_direction == ScrollDirection::None || _items.empty() || !_itemsRoot || !_edge0 || !_edge1) return;
  const bool isHorizontal = _direction == ScrollDirection::Horizontal;
  const auto along = [isHorizontal](Vector3 place) { return isHorizontal ? place.x : place.y; };
  // Both edges are brought into the space of _itemsRoot, where they can be compared with the
  // items' local positions.
  const float low = along(_itemsRoot->ToLocal(_edge0->Position()));
  const float high = along(_itemsRoot->ToLocal(_edge1->Position()));
  const auto putBeside = [&](SceneObject& item, const SceneObject& neighbour, float offset) {
    item.SetLocalPosition(neighbour.LocalPosition() +
                          (isHorizontal ? Vector3(offset, 0) : Vector3(0, offset)));
  };
  const int count = static_cast<int>(_items.size());
  // The bound of one round per call ends the loop even if the moved items never get past the edge.
  for (int i = 0; i < count && along(_items.front()->LocalPosition()) <= low; ++i) {
    putBeside(*_items.front(), *_items.back(), _itemOffset);
    std::ranges::rotate(_items, _items.begin() + 1);
    // With three items and _startIndex 0, the first goes behind the last, _startIndex becomes 1
    // and the moved item is told row 3.
    ++_startIndex;
    OnItemChangeAction(_items.back().Get(), _startIndex + count - 1);
  }
  for (int i = 0; i < count && along(_items.back()->LocalPosition()) >= high; ++i) {
    putBeside(*_items.back(), *_items.front(), -_itemOffset);
    std::ranges::rotate(_items, _items.end() - 1);
    --_startIndex;
    OnItemChangeAction(_items.front().Get(), _startIndex);
  }
}
