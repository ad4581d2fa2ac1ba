// What the flat drawing is made of: corners of triangles, and colours packed into them.
#pragma once
#include <algorithm>
#include <cstdint>

#include "engine/base/math.h"

struct Vertex2D {
  float x = 0, y = 0;          // pixels
  std::uint16_t u = 0, v = 0;  // 0 to 65535 across the texture
  std::uint32_t color = 0;     // not multiplied by alpha
  std::uint8_t layer = 0;      // of the atlas
  std::uint8_t effect = 0;     // bits of Effect2D
  std::uint8_t spare[2] = {};
};

enum Effect2D : std::uint8_t { GreyEffect = 1, GlowEffect = 2 };  // a glow adds its light to what is behind

inline std::uint32_t PackColor(Color color) {
  const auto byte = [](float value) { return std::uint32_t(Clamp01(value) * 255 + 0.5f); };
  return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}
