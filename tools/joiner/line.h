// Lines as texts give them: corners "x,y" or "x,y,z" with blanks between, each rounded by `round` or by its own
// last number. Nearly every soft form of the furniture begins as such a line.
#pragma once
#include <glm/glm.hpp>
#include <string>
#include <vector>

#include "tools/tailor/table/description.h"

using glm::vec2;
using glm::vec3;
using glm::vec4;

constexpr float pi = 3.14159265f;
constexpr float cell = 32;  // a larger flat part gets more corners, for the light to vary on it

struct LinePoint {
  vec3 position, way;
  bool isBend = true;  // or only lies between two, for the light to vary
};

// `numbers` is 2 or 3. A corner is rounded by `least` at least.
std::vector<LinePoint> RoundedLine(const std::string& text, int numbers, float round, bool closed,
                                   float least = 0);

// The word `by` as written; "arch" and "circle" take their corners from `size`.
std::string LineOf(const Words& words, const std::string& otherwise, bool isSpatial);

// A word of up to three numbers.
vec3 Three(const Words& words, const std::string& word, vec3 otherwise = vec3(0));
