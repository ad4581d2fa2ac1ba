// The soft shade that never changes: how much of the sky each point of a thing sees.
#pragma once
#include "mesh.h"

void BakeOpenness(const std::vector<Mesh*>& meshes, float reach = 60);
