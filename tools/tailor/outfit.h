// Dresses a figure: outer clothes push inner ones under them, and what is covered is left out.
#pragma once
#include "painter.h"

struct Outfit {
  std::vector<Drawing> drawings;  // of the body first, then of the clothes from the inside out
  float heel = 0, sole = 0;       // how the shoes make her stand
};
// `full` is the shape of the body, 0 slender to 1 full.
Outfit Dress(const Model& body, std::vector<const Model*> clothes, float full);
