// Pictures of what was made, drawn as the game draws it.
#pragma once
#include <string>

#include "engine/draw/picture.h"

struct Moments {  // of a movement, side by side
  std::string clip;
  float from = 0, to = 0;  // seconds
  int count = 12;
  float turn = 0;  // of the camera around it, in degrees
};
Picture Film(const std::string& built, const Moments& moments);

// It looks over the edge of a card: all of it, or only what lies in front of the card. On clear ground.
Picture Peek(const std::string& built, bool onlyPaws);
