/*
 * Sizes each child of the content by its distance from a line at _centerPosX, which is the view's
 * width on the viewport's local x axis. OnCreated counts the children once and subscribes
 * UpdateScale to scrolling. Normalized positions here run against those of the scroll view, as 1
 * minus its value. MoveCenterPos works on `items` instead, and only stores a target.
 */
#include "game/ui/scrolling/ceil_center.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/operation.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/layout.h"
#include "game/core/log/log_util.h"

REGISTER_TYPE(CeilCenter)
OPERATIONS(CeilCenter, OnBeginDrag, OnEndDrag)

void CeilCenter::OnCreated() {
  if (!scrollRect) scrollRect = Owner()->Get<ScrollView>();
  if (!scrollRect || !scrollRect->content) return;
  childCount = static_cast<int>(scrollRect->content->Owner()->Children().size());
  // The distance between neighbours in normalized terms: 5 children give 0.25. A single child gets
  // 1, which avoids a division by zero.
  spacingRatio = childCount > 1 ? 1 / static_cast<float>(childCount - 1) : 1;
  _centerPosX = scrollRect->ViewSize().x;
  scrollRect->onScrolled.Add(this, [this](Vector2) { UpdateScale(); });
  LogUtil::LogInfo(Format("{0}", _centerPosX));
  UpdateScale();
}

void CeilCenter::UpdateScale() {
  // Still 0 when OnCreated found no scroll view or content, so this also guards the pointers below
  // and the division.
  if (_centerPosX <= 0) return;
  const SceneObject* view = scrollRect->viewport->Owner();
  for (const Ref<SceneObject>& child : scrollRect->content->Owner()->Children()) {
    const float distance = std::abs(view->ToLocal(child->Position()).x - _centerPosX);
    const float scale = animationCurve.At(distance / _centerPosX);
    if (SceneObject* root = child->Find("root")) root->SetLocalScale({scale, scale, scale});
    // The width shrinks along with the scale; the layout is rebuilt once, after all widths are
    // set.
    child->Rect()->SetWidth(scale * itemSize);
  }
  if (layoutGroup) Layout::Rebuild(*layoutGroup->Owner());
}

float CeilCenter::GetNormalizedPosition() const {
  const Vector2 position = scrollRect->Position();
  return 1 - (direction == Direction::Horizontal ? position.x : position.y);
}

void CeilCenter::SetNormalizedPosition(float position) {
  if (direction == Direction::Horizontal)
    scrollRect->SetHorizontalPosition(1 - position);
  else
    scrollRect->SetVerticalPosition(1 - position);
}

int CeilCenter::GetEndIndex() const {
  const float position = GetNormalizedPosition();
  if (position < 0) return 1;
  if (position > 1) return childCount;
  // With 5 children the half spacing is 0.125, so 0.6 matches i = 2 at 0.5 and returns 3. A tie
  // goes to the earlier entry.
  for (int i = 0; i < childCount; ++i)
    if (std::abs(position - static_cast<float>(i) * spacingRatio) <= spacingRatio / 2) return i + 1;
  return -1;
}

Vector2 CeilCenter::GetNormalizedPositionForItem(int index) const {
  // An index outside `items` throws std::out_of_range.
  const RectTransform& item = *items.at(static_cast<std::size_t>(index));
  const Rect view = scrollRect->viewport->LocalRect();
  // Measures from the view's corner to the item's middle: anchored at 100, corner at -400 and size
  // 200 give 600. In a content of 2000 that becomes 0.3 - 0.5 = -0.2.
  const Vector2 from = Vector2(item.anchoredPosition) - Vector2{view.x, view.y} + item.Size() * 0.5f;
  const Vector2 whole = scrollRect->content->Size();
  return {from.x / whole.x - 0.5f, from.y / whole.y - 0.5f};
}

void CeilCenter::MoveCenterPos(Vector2 position) {
  float nearest = INFINITY;
  for (int i = 0; i < static_cast<int>(items.size()); ++i) {
    const Vector2 place = GetNormalizedPositionForItem(i);
    // Only x is compared. With no items the former target stays.
    if (std::abs(place.x - position.x) >= nearest) continue;
    nearest = std::abs(place.x - position.x);
    targetNormalizedPosition = place;
  }
}
