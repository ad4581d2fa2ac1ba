// Dresses the figure: jackets lie on skirts, shirts slip under waistbands, and what is covered is left out.
#pragma once
#include "engine/draw/model_file.h"

struct Outfit {
  std::vector<Model> models;  // the body first, then the clothes from the inside out, each as it is worn
  float heel = 0, sole = 0;   // how the shoes make her stand
};
// `full` is the shape of the body, 0 slender to 1 full.
Outfit Dress(const Model& body, std::vector<const Model*> clothes, float full);
