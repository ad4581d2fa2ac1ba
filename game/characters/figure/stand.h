// From a posture to bones: feet on the floor first, hips over them, then the spine, last the hands.
#pragma once
#include "game/characters/figure/posture.h"

// What she wears decides how high her heels are and where her hands find her.
struct Stature {
  float heel = 1;
  bool hasBag = false;
  float stride = 1;  // a narrow skirt shortens her steps; she takes more of them
  // Half width, half depth and middle of all that she wears, for each 50 of height.
  std::array<Vector3, 28> girth{};
  Vector3 GirthAt(float y) const;
};

// The last posture may still fade into this one: `share` 1 is all new.
FigurePose Stand(const Posture& posture, const Stature& stature, const Posture* before = nullptr,
                 float share = 1);
