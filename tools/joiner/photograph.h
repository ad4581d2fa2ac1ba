// A picture of a room, as the game would draw it: places of missions are only ever seen from the front.
#pragma once
#include <map>

#include "engine/draw/picture.h"
#include "engine/draw/room_mesh.h"
#include "tools/tailor/table/description.h"

struct PlacedRoom {  // one of several that stand together
  Room room;
  Vector3 at;  // as the game counts
  std::map<std::string, SurfacePaint> paints;
};

std::shared_ptr<const Texture> TextureOf(const std::string& folder, const std::string& name);
// `words` of the room: eye=0,120,620 tall=276 foot=-56 aside=0, in centimetres. Textures lie in that folder.
Picture Photograph(const std::vector<PlacedRoom>& rooms, const Words& words, int width, int height,
                   const std::string& textures);
Picture Photograph(const Room& room, const Words& words, int width, int height, const std::string& textures);

// A piece alone, as large as the icon allows, on nothing.
Picture IconOf(const Room& room, int size, const std::string& textures);
