// The picture of a frame. It is drawn into a target of its own and then shown, so pictures of the screen are
// the same with and without a window.
//
//   Screen::Open("build/content");
//   while (...) {
//     Batch2D& batch = Screen::BeginFrame(background);   // draw with it, and into the current render target
//     Screen::EndFrame();
//   }
#pragma once
#include <string>

#include "engine/base/math.h"

class Atlas;
class Batch2D;
class RenderTarget;

namespace Screen {

void Open(const std::string& contentFolder);  // after Window::Open; loads fonts and the list of sprites
void Close();                                 // before Window::Close

Batch2D& BeginFrame(Color background);
void EndFrame();

const RenderTarget& Target();
Atlas& Glyphs();  // for a Batch2D that draws into another target

// The next frame that is drawn goes into a PNG file. A file that can't be written is logged.
void CaptureFrame(const std::string& path);
bool IsCapturing();  // until that frame was written

}  // namespace Screen
