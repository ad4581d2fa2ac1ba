// The few solids of which rooms and furniture are made. Centimetres; x to the right, y up, z towards the viewer.
#pragma once
#include <cstdint>
#include <functional>

#include "tools/joiner/line.h"

struct Corner {
  vec3 position{0}, normal{0, 0, 1};
  vec2 cloth{0};               // place on the cloth, in centimetres
  float height = 0;            // 0 at the foot of the solid, 1 at its top
  float open = 1, streak = 0;  // of clothes: their own shade and painted folds
};

struct Solid {
  std::vector<Corner> corners;
  std::vector<uint32_t> triangles;  // seen from outside counter-clockwise
  uint32_t frontEnds = 0;           // the first triangles, up to this index, are one flat front that faces +z
  bool hasTwoSides = false;
};

// `kind` is box, cushion, turn, cut, tube, sheet or leaf; throws what is wrong with the words.
Solid MakeSolid(const std::string& kind, const Words& words);

Solid Box(const Words& words);      // size, round; puff and narrow for upholstery
Solid Cushion(const Words& words);  // a pillow that stands: thin at the seam, with drawn-out tips
Solid Turn(
    const Words& words);  // a profile, "radius,height" from the foot up, turned around the upright axis
Solid Tube(const Words& words);   // a line through the room, "x,y,z", as a bar, a cord, a frame
Solid Cut(const Words& words);    // an outline cut out of a board that stands; its back is open
Solid Sheet(const Words& words);  // cloth that hangs, or anything flat: wave= folds, tie= draws them together
Solid Leaf(const Words& words);  // grows upwards, bends over towards the viewer, with a fold along its middle

// Rows and columns of corners, joined by triangles; those without area are left out.
void AddGrid(Solid& solid, int rows, int columns, const std::function<Corner(int row, int column)>& at);
