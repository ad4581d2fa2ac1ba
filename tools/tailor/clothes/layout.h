// Where the cloth's texture runs on a piece. Cuts the mesh along its hidden seams, where prints may break.
#pragma once
#include "tools/tailor/clothes/garment.h"

Surface LayOut(const Surface& mesh, Lay lay);
float Armhole(vec3 p);  // positive on the trunk, negative on the sleeve
