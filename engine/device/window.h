// The window of the game, or a screen of the same size without a display, or none at all. It feeds what the
// player does into Input. window.cpp alone knows the window library.
#pragma once
#include <string>

enum class WindowMode {
  Visible,
  Offscreen,  // draws, but needs no display
  None        // no drawing at all; the size still counts for the layout
};

struct WindowNotices {  // what happened since the last frame, apart from input
  bool quit = false;
  bool lostFocus = false, gainedFocus = false;
  bool resized = false;
};

namespace Window {

// A window is made smaller, in the same shape, where the screen is. Where the mode can't be had (no display,
// no drawing), the reason is logged and the next lower mode taken; Mode tells which.
void Open(WindowMode mode, int width, int height, const std::string& title);
void Close();
WindowMode Mode();

int Width();  // in pixels
int Height();

WindowNotices Poll();  // once a frame, before Input::Sample
void Show();           // what was drawn

void AcceptText(bool accept);  // typed text, and the keyboard of a phone, only while a field has the focus

void ShowError(const std::string& title, const std::string& text);  // waits until the player has read it

std::string ClipboardText();
void SetClipboardText(const std::string& text);

}  // namespace Window
