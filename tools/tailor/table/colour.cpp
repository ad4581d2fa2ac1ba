#include "tools/tailor/table/colour.h"

#include <cstdio>
#include <stdexcept>

glm::vec3 ColourOf(const std::string& hex) {
  if (hex.size() != 7 || hex[0] != '#') throw std::runtime_error("not a colour: " + hex);
  auto value = unsigned(std::stoul(hex.substr(1), nullptr, 16));
  return glm::vec3(value >> 16, value >> 8 & 255, value & 255) / 255.f;
}

std::string HexOf(glm::vec3 colour) {
  glm::ivec3 level(glm::clamp(colour, 0.f, 1.f) * 255.f + .5f);
  char text[8];
  std::snprintf(text, sizeof text, "#%02X%02X%02X", unsigned(level.x) & 255, unsigned(level.y) & 255,
                unsigned(level.z) & 255);
  return text;
}

std::string MixedHex(const std::string& a, const std::string& b, float shareOfB) {
  return HexOf(glm::mix(ColourOf(a), ColourOf(b), shareOfB));
}
