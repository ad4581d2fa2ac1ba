// Drawing: the picture of each frame. It is drawn into a target of its own and then shown, so pictures of the screen are
// the same with and without a window.
//
//   Drawing::Open("build/content");
//   while (...) {
//     Batch2D& batch = Drawing::BeginFrame(background);   // draw with it, and into the current render target
//     Drawing::EndFrame();
//   }
#pragma once
#include <string>

#include "engine/base/math.h"
#include "engine/base/task.h"

class Batch2D;
class RenderTarget;
struct QualityValues;

namespace Drawing {

void Open(const std::string& contentFolder);  // after Window::Open; loads fonts and the list of sprites
void Close();                                 // before Window::Close

Batch2D& BeginFrame(Color background);
void EndLayer();  // draws what the batch has, and lets it begin anew above
void EndFrame();

const RenderTarget& Target();
const QualityValues& FrameQuality();  // of the frame that is drawn now: the full one if its picture is kept

// The next frame that is drawn goes into a PNG file. False when the file couldn't be written, which is logged.
Task<bool> CaptureFrame(const std::string& path);

}  // namespace Drawing
