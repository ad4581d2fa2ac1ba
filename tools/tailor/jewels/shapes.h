// Small solid shapes of which jewels are made.
#pragma once
#include "tools/tailor/table/surface.h"

constexpr float fullTurn = 6.2831853f;

Surface Bead(vec3 at, vec3 radius, int detail = 10);
Surface Wire(const std::vector<vec3>& line, float radius, bool closed);
std::vector<vec3> Ring(vec3 at, vec3 a, vec3 b, int count = 28);  // a round line, spanned by two radii
