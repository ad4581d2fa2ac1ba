/*
 * Works out a rectangle from its anchors, pivot and sizeDelta on each request, asking the parents
 * upwards as far as needed. Only lastSize_ is remembered, and it serves to notice changes, not to
 * answer Size. The setters are the inverse of the getters and write nothing but the fields.
 */
#include "engine/scene/rect_transform.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(RectTransform)

static Vector2 Between(Vector2 from, Vector2 to, Vector2 t) { return from + (to - from) * t; }

Vector2 RectTransform::ParentSize() const {
  const RectTransform* parent = Owner() && Owner()->Parent() ? Owner()->Parent()->Rect() : nullptr;
  return parent ? parent->Size() : Vector2();
}

Vector2 RectTransform::Size() const {
  if (anchorMin == anchorMax) return sizeDelta;  // needs no parent
  // Stretched: anchors 0 and 1 in a parent 400 wide with a sizeDelta of -20 give 380. A parent
  // without a rectangle counts as size 0, which leaves sizeDelta.
  return (anchorMax - anchorMin) * ParentSize() + sizeDelta;
}

Rect RectTransform::LocalRect() const {
  const Vector2 size = Size();
  return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

Vector2 RectTransform::AnchorPointInParent() const {
  const RectTransform* parent = Owner() && Owner()->Parent() ? Owner()->Parent()->Rect() : nullptr;
  if (!parent) return {};
  const Rect rect = parent->LocalRect();
  // The pivot picks the point between the anchors: 0.25 and 0.75 with pivot 0.5 give 0.5, which in
  // a parent from -200 to 200 is 0.
  return Vector2{rect.x, rect.y} + Between(anchorMin, anchorMax, pivot) * rect.Size();
}

Vector3 RectTransform::PositionInParent() const { return Vector3(AnchorPointInParent()) + anchoredPosition; }
void RectTransform::SetPositionInParent(Vector3 position) {
  anchoredPosition = position - Vector3(AnchorPointInParent());
}

void RectTransform::WorldCorners(Vector3 (&corners)[4]) const {
  const Matrix4 world = Owner()->WorldMatrix();
  const Rect r = LocalRect();
  corners[0] = world.Point({r.x, r.y});
  corners[1] = world.Point({r.x, r.Top()});
  corners[2] = world.Point({r.Right(), r.Top()});
  corners[3] = world.Point({r.Right(), r.y});
}

Rect RectTransform::WorldBounds() const {
  Vector3 corners[4];
  WorldCorners(corners);
  // The list form of minmax returns values, not references into the temporary list.
  const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
  const auto [bottom, top] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
  return {left, bottom, right - left, top - bottom};
}

void RectTransform::SetSize(Vector2 size) { sizeDelta = size - (anchorMax - anchorMin) * ParentSize(); }

void RectTransform::Fill() {
  anchorMin = {0, 0};
  anchorMax = {1, 1};
  anchoredPosition = {};
  sizeDelta = {};
}

void RectTransform::SetOffsets(Vector2 minimum, Vector2 maximum) {
  sizeDelta = maximum - minimum;
  // Undoes OffsetMin: from 10 to 110 with pivot 0.5, sizeDelta is 100 and the position 60. The
  // depth in z is kept.
  const Vector2 position = minimum + pivot * sizeDelta;
  anchoredPosition = {position.x, position.y, anchoredPosition.z};
}

bool RectTransform::NotifyIfChanged() {
  const Vector2 size = Size();
  if (size == lastSize_) return false;
  // Stored before the notice goes out, so a nested call with the same size does not send it again.
  // The initial -1, -1 makes the first ordinary size count as a change.
  lastSize_ = size;
  Owner()->RectChanged();
  return true;
}

void RectTransform::OnDestroyed() {
  // Otherwise the owner would go on pointing at a destroyed rectangle.
  if (Owner()) Owner()->rect_ = nullptr;
}
