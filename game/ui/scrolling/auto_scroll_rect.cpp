/*
 * After a drag, the strip glides to the child that lies closest. OnEndDrag turns that child's
 * index into a normalized position and starts Glide, which moves there frame by frame. Both sides
 * share isSmoothing: OnBeginDrag clears it, and a running Glide then ends at its next frame
 * without touching the position again.
 */
#include "game/ui/scrolling/auto_scroll_rect.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"

REGISTER_TYPE(AutoScrollRect)

int AutoScrollRect::FindClosestItemIndex() const {
  const SceneObject* strip = content->Owner();
  int closest = 0, index = 0;
  float shortest = INFINITY;
  for (const Ref<SceneObject>& child : strip->Children()) {
    // The sum is the child's offset from the origin of the strip's parent. On a tie the earlier
    // child stays.
    const float distance = Length(Vector2(strip->LocalPosition() + child->LocalPosition()));
    if (distance < shortest) {
      shortest = distance;
      closest = index;
    }
    ++index;
  }
  return closest;
}

void AutoScrollRect::OnBeginDrag(PointerEvent& event) {
  isSmoothing = false;  // the finger leads again
  ScrollView::OnBeginDrag(event);
}

void AutoScrollRect::OnEndDrag(PointerEvent& event) {
  ScrollView::OnEndDrag(event);
  if (!content || content->Owner()->Children().empty()) return;
  StopMoving();
  const int last = static_cast<int>(content->Owner()->Children().size()) - 1;
  // Takes the children as evenly spaced: index 3 of 5 gives 3 / 4 = 0.75.
  targetNormalizedPosition.x =
      last > 0 ? static_cast<float>(FindClosestItemIndex()) / static_cast<float>(last) : 0;
  if (isSmoothing) return;
  isSmoothing = true;
  // A glide ended by a short drag may still be waiting for its frame; it would find isSmoothing
  // set again and run beside the new one.
  StopAllRoutines();
  StartRoutine(Glide(Position()));
}

Routine AutoScrollRect::Glide(Vector2 start) {
  float elapsed = 0;
  while (elapsed < smoothTime) {
    co_await Frames(1);
    if (!isSmoothing) co_return;
    elapsed += FrameClock::Current().delta;
    const float t = Clamp01(elapsed / smoothTime);
    // Slow at both ends: t = 0.25 covers about 0.16 of the way, t = 0.5 half of it.
    SetPosition(start + (targetNormalizedPosition - start) * (t * t * (3 - 2 * t)));
  }
  SetPosition(targetNormalizedPosition);
  isSmoothing = false;
}
