// A picture of a room, as the game would draw it: places of missions are only ever seen from the front.
#pragma once
#include "engine/draw/picture.h"
#include "engine/draw/room_file.h"
#include "tools/tailor/table/description.h"

// `words` of the room: eye=0,120,620 tall=276 foot=-56 aside=0, in centimetres. Textures lie in that folder.
Picture Photograph(const Room& room, const Words& words, int width, int height, const std::string& textures);

// A piece alone, as large as the icon allows, on nothing.
Picture IconOf(const Room& room, int size, const std::string& textures);
