/*
 * Scales niche and podium to the height left between feet and head room, and sets all parts by the
 * feet line, at creation and whenever the rectangle changes.
 */
#include "game/home/stage_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(StageView)

void StageView::Place() {
  constexpr float wholeHeight = 1356, toWall = 134;  // at scale 1
  // With the default fields a height of 1920 leaves 1920 - 354 - 210 = 1356, so the scale is 1.
  scale_ = (Owner()->Rect()->Height() - feetHeight - headRoom) / wholeHeight;
  for (const Ref<RectTransform>& part : {niche, podium}) {
    if (!part) continue;
    part->anchoredPosition.y = feetHeight;
    part->Owner()->SetLocalScale({scale_, scale_, scale_});
  }
  if (floor) floor->SetHeight(feetHeight + toWall * scale_);
  if (things) things->anchoredPosition.y = feetHeight + toWall * scale_;
}
