/*
 * Measures and compares rectangles for views: the width for a text, the width of a horizontal
 * list, and whether one rectangle's centre lies in another.
 */
#include "game/ui/widgets/layout_extensions.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"

void RectTransformExtensions::SetTextBgWidth(RectTransform& rect, const Text& text, float padding) {
  rect.SetWidth(text.PreferredWidth() + padding);
}

bool RectTransformExtensions::IsCenterInside(const RectTransform& rect, const RectTransform& container) {
  Vector3 corners[4];
  rect.WorldCorners(corners);
  // The mean of two opposite corners is the centre in world space, so it must be brought into the
  // container's space before the test.
  return container.LocalRect().Contains(container.Owner()->ToLocal((corners[0] + corners[2]) / 2));
}

float HorizontalLayoutGroupExtensions::GetWidth(const HorizontalLayout& group) {
  float width = group.padding.left + group.padding.right;
  bool isFirst = true;
  for (const Ref<SceneObject>& child : group.Owner()->Children()) {
    if (!child->IsActiveSelf() || !child->Rect()) continue;
    // Spacing stands only between children: paddings of 10 and 10, widths of 50 and 60 and a
    // spacing of 5 give 135. Skipped children add no gap.
    width += child->Rect()->Width() + (isFirst ? 0 : group.spacing);
    isFirst = false;
  }
  return width;
}
