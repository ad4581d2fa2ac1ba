// The game's own clothes as things in a room: on a rail, on a shelf, on a mannequin.
#pragma once
#include "tools/joiner/interior.h"

enum class Holding { Stands, Hangs, Worn };  // with its foot, its top or the floor under her feet at 0

// Thinned out to about `triangles`, in centimetres. Prints are painted on corners.
std::vector<Thing> Clothes(const std::string& folder, const std::string& id, int triangles, Holding holding);
