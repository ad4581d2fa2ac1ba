// ScreenPicture: draws the frame, the scene first and the UI over it, and shows it in the window.
#pragma once
#include <string>

class Batch2D;

namespace ScreenPicture {

void Open();   // once the window stands
void Close();
void Draw();   // does nothing in a run without drawing

// Writes the next drawn frame. The answer is false when this run doesn't draw.
bool Capture(const std::string& file);
int DrawCalls();  // of the last frame

}  // namespace ScreenPicture
