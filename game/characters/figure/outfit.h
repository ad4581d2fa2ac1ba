// Dresses the figure: jackets lie on skirts, shirts slip under waistbands, and what is covered is left out.
#pragma once
#include "engine/draw/model_file.h"
#include "game/characters/figure/stand.h"

struct Outfit {
  std::vector<Model> models;       // the body first, then the clothes from the inside out, each as it is worn
  std::vector<std::size_t> order;  // for each piece of clothing its place among those that were given
  float sole = 0;                  // how far the shoes lift her off the floor
  Stature stature;                 // how she stands in it
};
struct OutfitWishes {
  std::vector<float> wider;             // how much further than usual each piece keeps from what it lies on
  std::vector<std::string> hiddenSkin;  // pieces of the body that nobody sees
};
// `full` is the shape of the body, 0 slender to 1 full.
Outfit Dress(const Model& body, const std::vector<const Model*>& clothes, float full,
             const OutfitWishes& wishes = {});
