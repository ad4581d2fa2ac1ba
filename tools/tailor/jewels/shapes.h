// Small solid shapes of which jewels are made.
#pragma once
#include "tools/tailor/table/surface.h"

constexpr float fullTurn = 6.2831853f;

Surface Bead(vec3 at, vec3 radius, int detail = 10);
Surface Wire(const std::vector<vec3>& line, float radius, bool closed);
// The outline of a heart, a star and so on: how far it reaches at an angle, 1 at most; 0 degrees is to the right.
float Outline(const std::string& form, float angle);
// Such a form, as soft as a cushion.
Surface Charm(vec3 at, vec3 right, vec3 up, float size, const std::string& form);
std::vector<vec3> Ring(vec3 at, vec3 a, vec3 b, int count = 28);  // a round line, spanned by two radii
