// Pieces of a model on the tailor's table, and how they become the model that the game draws.
#pragma once
#include "engine/draw/model_file.h"
#include "tools/tailor/table/surface.h"

struct Panel {
  Surface mesh;
  ModelPart material;
  float tile = 40;    // size of the texture's tile in drawing units
  bool lies = false;  // flat on other cloth, which it doesn't shade
};

Model ToModel(const std::vector<Panel>& panels);

// The copies with fewer triangles: one to draw on slow machines, one to throw a shadow.
void AddCopies(Model& model);

// How far each vertex lags behind her when she moves, by its place.
void Loosen(Model& model, const std::function<float(vec3)>& loose);
