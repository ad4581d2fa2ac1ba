#include "engine/ui/draw_ui.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/draw/batch_2d.h"
#include "engine/ui/display_list.h"
#include "engine/ui/graphic.h"

void DrawUi(Batch2D& batch) {
  const Vector2 screen = Screen::Size();
  const Rect whole{0, 0, screen.x, screen.y};
  Rect clip = whole;
  for (const DisplayItem& item : DisplayList::Current().Items()) {
    if (item.alpha <= 0 || !item.graphic) continue;
    if (item.clip != clip) {
      if (clip != whole) batch.PopClip();
      clip = item.clip;
      batch.SetPlace(Matrix4());
      if (clip != whole) batch.PushClip(clip);
    }
    batch.SetPlace(item.world);
    Guarded(item.graphic->Type().name, [&] { item.graphic->Draw(batch, item); });
  }
  if (clip != whole) batch.PopClip();
}
