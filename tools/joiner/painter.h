// Paints an interior once, with all its light, into the room that the game shows.
#pragma once
#include "engine/draw/room_file.h"
#include "tools/joiner/interior.h"

// What none of the `eyes` can see is left out, and details smaller than a `pixel`, in centimetres. The middle eye
// is where gloss and bright edges are seen from. `textures` is the folder of the cloths' recipes.
Room Paint(const Interior& interior, const std::vector<vec3>& eyes, float pixel, const std::string& textures);
