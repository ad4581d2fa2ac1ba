// The soft shade that never changes: how much of the sky each point of a thing sees.
#pragma once
#include "mesh.h"

// Shades all `meshes`; only `shading` ones stand in the light.
void BakeOpenness(const std::vector<Mesh*>& meshes, const std::vector<Mesh*>& shading, float reach = 60);
