#include "tools/joiner/solid.h"

#include <algorithm>
#include <stdexcept>

void AddGrid(Solid& solid, int rows, int columns, const std::function<Corner(int row, int column)>& at) {
  auto first = uint32_t(solid.corners.size());
  for (int row = 0; row < rows; ++row)
    for (int column = 0; column < columns; ++column) solid.corners.push_back(at(row, column));
  auto add = [&](uint32_t a, uint32_t b, uint32_t c) {
    auto p = [&](uint32_t i) { return solid.corners[first + i].position; };
    if (glm::length(glm::cross(p(b) - p(a), p(c) - p(a))) < 1e-3f) return;
    for (uint32_t i : {a, b, c}) solid.triangles.push_back(first + i);
  };
  for (int row = 0; row + 1 < rows; ++row) {
    for (int column = 0; column + 1 < columns; ++column) {
      auto a = uint32_t(row * columns + column), b = a + 1, c = a + uint32_t(columns), d = c + 1;
      add(a, b, d);
      add(a, d, c);
    }
  }
}

static Solid Make(const std::string& kind, const Words& words) {
  if (kind == "box") return Box(words);
  if (kind == "cushion") return Cushion(words);
  if (kind == "turn") return Turn(words);
  if (kind == "cut") return Cut(words);
  if (kind == "tube") return Tube(words);
  if (kind == "sheet") return Sheet(words);
  if (kind == "leaf") return Leaf(words);
  throw std::runtime_error("there is no solid called " + kind);
}

Solid MakeSolid(const std::string& kind, const Words& words) {
  Solid solid = Make(kind, words);
  float low = 1e9f, high = -1e9f;
  for (const Corner& corner : solid.corners)
    low = std::min(low, corner.position.y), high = std::max(high, corner.position.y);
  for (Corner& corner : solid.corners) corner.height = (corner.position.y - low) / std::max(.01f, high - low);
  return solid;
}
