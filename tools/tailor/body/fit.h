// How a garment lies on the body: which skin it covers, and where each of its vertices rests. Computed when
// the garment is made, so that dressing only compares numbers.
#pragma once
#include "engine/draw/model_file.h"

void Fit(Model& garment, const Model& body);
// The fuller body moves all that lies on a point of her skin alike, so that no layer comes through another.
void GrowWithHer(Model& garment, const Model& body);
