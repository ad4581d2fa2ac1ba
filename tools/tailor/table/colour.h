#pragma once
#include <glm/glm.hpp>
#include <string>

glm::vec3 ColourOf(const std::string& hex);  // "#RRGGBB" to 0..1
std::string HexOf(glm::vec3 colour);
std::string MixedHex(const std::string& a, const std::string& b, float shareOfB);
