#pragma once
#include "note.h"

struct Stereo {
  std::vector<float> left, right;
};

// Plays all notes into a room, and brings the whole to its loudness without clipping.
Stereo Mix(const Recipe& recipe);
