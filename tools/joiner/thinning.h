// Leaves out corners where neither the form nor its light would miss them: while it thins, light stands out from
// the surface as relief.
#pragma once
#include <span>

#include "tools/joiner/painter.h"

std::vector<uint32_t> Thinned(const std::vector<uint32_t>& triangles, const std::vector<vec3>& normals,
                              std::span<const RoomCorner> corners, float error);
