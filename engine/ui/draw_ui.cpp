/*
 * Walks the display list and draws the items of one side of the scene into a batch. Masks and clip
 * are carried from item to item and changed only where the next item differs, so neighbours share
 * them.
 */
#include "engine/ui/draw_ui.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/draw/batch_2d.h"
#include "engine/ui/display_list.h"
#include "engine/ui/graphic.h"

static void PushMasks(Batch2D& batch, const ShownMask* mask) {
  if (!mask) return;
  // The outermost goes on first; PopMasks needs only their number.
  PushMasks(batch, mask->outer);
  batch.SetPlace(mask->world);
  batch.PushMask(mask->place, *mask->sprite);
}
static void PopMasks(Batch2D& batch, const ShownMask* mask) {
  for (; mask; mask = mask->outer) batch.PopMask();
}

static void Collect(Batch2D& batch, bool isBehindScene) {
  const Vector2 screen = Screen::Size();
  const Rect whole{0, 0, screen.x, screen.y};
  Rect clip = whole;
  const ShownMask* mask = nullptr;
  for (const DisplayItem& item : DisplayList::Current().Items()) {
    if (item.alpha <= 0 || !item.graphic || item.isBehindScene != isBehindScene) continue;
    if (item.mask != mask) {
      PopMasks(batch, mask);
      mask = item.mask;
      PushMasks(batch, mask);
    }
    if (item.clip != clip) {
      if (clip != whole) batch.PopClip();
      clip = item.clip;
      // The clip is in screen pixels, so it is set without any object's place.
      batch.SetPlace(Matrix4());
      if (clip != whole) batch.PushClip(clip, item.fade);
    }
    // Comes after the masks and the clip, as both change the place.
    batch.SetPlace(item.world);
    Guarded(item.graphic->Type().name, [&] { item.graphic->Draw(batch, item); });
  }
  if (clip != whole) batch.PopClip();
  PopMasks(batch, mask);
}

bool HasUiBehindScene() {
  return std::ranges::any_of(DisplayList::Current().Items(), &DisplayItem::isBehindScene);
}

void DrawUi(Batch2D& batch, bool isBehindScene) {
  Collect(batch, isBehindScene);
  // When the batch begins again, the same items are collected a second time.
  if (batch.BeginAgain()) Collect(batch, isBehindScene);
}
