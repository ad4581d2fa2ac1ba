// A room as the game shows it: colours at corners and pictures on large fronts, all light painted on.
#pragma once
#include "engine/draw/picture.h"
#include "room.h"

struct PaintedCorner {
  float position[3], texture[2];
  uint8_t colour[4], print[4];  // two paints in the same light; a cloth's recipe mixes them
};

struct PaintedPart {
  enum Kind { Plain, Cloth, Art, Front, Surface } kind = Plain;
  std::string texture;  // of cloth or art
  std::string surface;  // its name; the corners have its ground, the picture only light
  int picture = -1;     // of fronts and surfaces
  int first = 0, count = 0;
};

struct PaintedRoom {
  std::vector<PaintedCorner> corners;
  std::vector<uint32_t> triangles;
  std::vector<PaintedPart> parts;  // in the order of drawing: furniture first, which hides much of the walls
  std::vector<Picture> pictures;
};

// What none of the `eyes` can see is left out, and details smaller than a `pixel`, in centimetres. The middle eye
// is where gloss and bright edges are seen from. `textures` is the folder of the cloths' recipes.
PaintedRoom Paint(const Room& room, const std::vector<vec3>& eyes, float pixel, const std::string& textures);
