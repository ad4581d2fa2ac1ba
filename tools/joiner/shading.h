// The game's paint on a thing in the light of its room, as on the clothes: shade is reddish, never grey; light is
// cream.
#pragma once
#include "tools/joiner/lighting.h"

struct Place {
  vec3 position, normal, toEye;
  float streak = 0;  // painted folds of clothes
};
vec3 PaintOf(vec3 base, const Light& light, const Place& place, const Material& material);
