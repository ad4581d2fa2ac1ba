// The model of a garment, as she wears it: it fits, hangs and grows with her.
#pragma once
#include "engine/draw/model_file.h"
#include "tools/tailor/table/description.h"

Model MakeGarment(const Description& description, const Model& body);
