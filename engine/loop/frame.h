// The frame: everything that happens in the game happens in one of its steps, always in the same order. Other
// code relies on that order; the reasons stand beside the steps in frame.cpp.
#pragma once
#include <string>

// What the device told since the last frame.
struct FrameNotices {
  bool quit = false;
  bool lostFocus = false, gainedFocus = false;
};

void RunFrame(double realSeconds, const FrameNotices& notices = {});

// Ends everything that the engine holds, so that a second start in this process begins clean.
void EndAllFrames();
