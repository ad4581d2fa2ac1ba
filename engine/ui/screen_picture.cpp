/*
 * Draws the display list into an offscreen target once a frame and shows that in the window. Open
 * makes the painter only when the GPU is on, and without it Draw, Capture and DrawCalls do nothing
 * or answer with false or 0. Capture only leaves a file name behind; the next Draw writes the
 * picture.
 */
#include "engine/ui/screen_picture.h"

#include <memory>

#include "engine/base/log.h"
#include "engine/base/named_color.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/draw/batch_2d.h"
#include "engine/ui/display_list.h"
#include "engine/ui/graphic.h"

struct Painter {
  Atlas atlas;
  Batch2D batch;
  RenderTarget target;
  std::string captureFile;
};
static std::unique_ptr<Painter> painter;

namespace ScreenPicture {

void Open() {
  if (!Gpu::IsOn()) return;
  painter = std::make_unique<Painter>();
  painter->atlas.Open();
}
void Close() { painter.reset(); }
int DrawCalls() { return painter ? painter->batch.DrawCount() : 0; }

bool Capture(const std::string& file) {
  if (!painter) return false;
  painter->captureFile = file;
  return true;
}

static void DrawUi(Batch2D& batch) {
  const Vector2 screen = Screen::Size();
  const Rect whole{0, 0, screen.x, screen.y};
  Rect clip = whole;
  bool clipped = false;
  for (const DisplayItem& item : DisplayList::Current().Items()) {
    if (item.alpha <= 0 || !item.graphic) continue;
    // Neighbours with the same clip share one push, and at most one clip is pushed at a time. The
    // clip is in screen coordinates, so the place is reset before it is pushed, or the last item's
    // matrix would still be set.
    if (!(item.clip == clip)) {
      if (clipped) batch.PopClip();
      clip = item.clip;
      clipped = !(clip == whole);
      batch.SetPlace(Matrix4());
      if (clipped) batch.PushClip(clip);
    }
    batch.SetPlace(item.world);
    Guarded(item.graphic->Type().name, [&] { item.graphic->Draw(batch, item); });
  }
  if (clipped) batch.PopClip();
}

void Draw() {
  if (!painter) return;
  const int width = static_cast<int>(Screen::Size().x), height = static_cast<int>(Screen::Size().y);
  if (painter->target.Width() != width || painter->target.Height() != height)
    painter->target = RenderTarget(width, height, {.depthBits = 24});
  Gpu::DrawInto(&painter->target);
  Color background{1, 1, 1, 1};
  FindNamedColor("wall", background);
  Gpu::Clear(background);
  painter->atlas.BeginFrame();
  painter->batch.Begin(painter->atlas, width, height);
  DrawUi(painter->batch);
  painter->batch.End();
  if (!painter->captureFile.empty()) {
    // Taking the name out makes one request write one frame, and a failed write isn't tried again
    // in the next. The target is read here because the batch has ended and the picture is
    // complete.
    const std::string file = std::exchange(painter->captureFile, {});
    std::string error;
    if (!Files::Write(file, EncodePng(painter->target.Read()), &error)) LogError("{0}", error);
  }
  Gpu::DrawInto(nullptr);
  Gpu::Show(painter->target);
  Window::Show();
}

}  // namespace ScreenPicture
