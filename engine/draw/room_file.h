// Room files: rooms and furniture as the joiner makes them and the game shows them, with all their light painted
// on: colours at corners, pictures on large fronts. Metres, in the engine's own space; the floor lies at y = 0.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

struct RoomCorner {
  float position[3];
  float texture[2];
  uint8_t colour[4], print[4];  // two paints in the same light; a cloth's recipe mixes them
};

struct RoomPart {
  enum Kind : uint8_t {
    Plain,    // shows its colours
    Cloth,    // mixes both by a recipe: red is the share of `print`, blue the relief
    Art,      // a picture in the light of the corners
    Front,    // a large front, painted whole
    Surface,  // a large front whose paint can be changed: the picture holds its light only
    Shade,    // what a piece of furniture changes on wall and floor: laid over them when all else is drawn
  } kind = Plain;
  std::string texture;   // of cloth or art: textures/NAME.png in the built content
  std::string surface;   // the name of a surface: wall, floor
  int32_t picture = -1;  // of fronts, surfaces and shades: its place among the room's pictures
  float cloth[4] = {};   // of surfaces: the lower left corner and the size of their cloth, in centimetres
  uint32_t first = 0, count = 0;
};

struct Room {
  static constexpr float brightest = 1.5f;  // what white means in the light of a surface

  std::vector<RoomCorner> corners;
  std::vector<uint32_t> triangles;  // seen from outside clockwise
  std::vector<RoomPart> parts;      // in the order of drawing: furniture first, which hides much of the walls
  std::vector<std::string> pictures;  // as PNG files
};

// Both throw std::runtime_error with the path and the reason. A damaged or foreign file is always refused.
Room ReadRoom(const std::string& path);
void WriteRoom(const std::string& path, const Room& room);
