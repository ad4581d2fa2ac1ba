/*
 * Runs the frame: BeginFrame readies a render target of the window's size and starts the batch,
 * EndFrame flushes the batch, writes a wanted capture and shows the target. All of it lives in one
 * state object that Open creates and Close destroys, so the other functions must be called between
 * these two. CaptureFrame only notes a path; the next EndFrame does the work and completes the
 * task.
 */
#include "engine/draw/drawing.h"

#include <memory>

#include "engine/base/log.h"
#include "engine/device/files.h"
#include "engine/device/window.h"
#include "engine/draw/batch_2d.h"
#include "engine/draw/quality.h"

struct DrawingState {
  Atlas atlas;
  Batch2D batch;
  RenderTarget target;
  int samples = 0;          // of the target
  std::string capturePath;  // empty: the frame is only shown
  TaskSource<bool> captured;
};
static std::unique_ptr<DrawingState> state;

void Drawing::Open(const std::string& contentFolder) {
  Gpu::Stop();
  if (Window::Mode() != WindowMode::None && !Gpu::Start()) LogWarning("This machine can't draw");
  Fonts::Load(contentFolder + "/fonts");
  Sprites::Load(contentFolder + "/sprites");
  ForgetTexts();
  state = std::make_unique<DrawingState>();
}

void Drawing::Close() {
  // The target must not stay bound when it goes. The state goes before Gpu::Stop, because
  // GpuObject deletes its names only while the GPU is on.
  Gpu::DrawInto(nullptr);
  state.reset();
  Gpu::Stop();
  Sprites::Unload();
  Fonts::Unload();
}

const QualityValues& Drawing::FrameQuality() {
  // A capture can change the number of samples, and BeginFrame then makes a new target.
  return state->capturePath.empty() ? Quality() : FullQuality();
}

Batch2D& Drawing::BeginFrame(Color background) {
  const int width = Window::Width(), height = Window::Height(), samples = FrameQuality().samples;
  if (state->target.Width() != width || state->target.Height() != height || state->samples != samples) {
    Gpu::DrawInto(nullptr);
    state->target = RenderTarget(width, height, {.depthBits = 24, .samples = samples});
    state->samples = samples;
  }
  Gpu::DrawInto(&state->target);
  Gpu::Clear(background);
  state->atlas.BeginFrame();
  state->batch.Begin(state->atlas, width, height);
  return state->batch;
}

void Drawing::EndLayer() {
  state->batch.End();
  state->batch.Begin(state->atlas, state->target.Width(), state->target.Height());
}

void Drawing::EndFrame() {
  state->batch.End();
  if (!state->capturePath.empty()) {
    Picture picture = state->target.Read();
    // Every fourth byte is alpha; at 255 the PNG has no see-through places.
    for (std::size_t i = 3; i < picture.pixels.size(); i += 4) picture.pixels[i] = 255;
    std::string error;
    // Emptying the path here ends the capture, so the following frame is not written again.
    const bool isWritten = Files::Write(std::exchange(state->capturePath, {}), EncodePng(picture), &error);
    if (!isWritten) LogError("No picture: {0}", error);
    state->captured.Succeed(isWritten);
  }
  // Without a display to wait for, frames would pile up undrawn until the memory is full.
  if (Window::Mode() != WindowMode::Visible) return Gpu::Finish();
  Gpu::Show(state->target);
  Window::Show();
}

const RenderTarget& Drawing::Target() { return state->target; }

Task<bool> Drawing::CaptureFrame(const std::string& path) {
  state->capturePath = path;
  state->captured = {};
  return state->captured.Task();
}
