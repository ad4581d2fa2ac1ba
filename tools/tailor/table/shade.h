// The soft shade that never changes: how much of the sky each point of a thing sees.
#pragma once
#include "tools/tailor/table/surface.h"

// Shades all `meshes`; only `shading` ones stand in the light.
void BakeOpenness(const std::vector<Surface*>& meshes, const std::vector<Surface*>& shading,
                  float reach = 60);
