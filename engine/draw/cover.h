// Which parts of a picture show anything. A person cut out of her background leaves half of it empty, a hoop its
// middle: drawing in software takes as long for nothing as for colours.
#pragma once
#include <vector>

#include "engine/base/math.h"

struct Cover {
  std::vector<Rect> parts;  // 0 to 1, from the upper left corner
  bool isOpaque = false;    // it hides all that is behind it
};

Cover FindCover(const void* pixels, int width, int height);  // red, green, blue, alpha; the top row first
