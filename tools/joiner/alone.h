// A piece of furniture, painted alone before a bare wall: so it can stand in any studio, and nothing is painted when pieces are
// exchanged. What it changes on wall and floor, its shade and its lamp's light, is a picture of its own, laid over theirs.
#pragma once
#include "engine/draw/room_file.h"
#include "tools/joiner/interior.h"

// Words of its stand, in centimetres: behind=76 is how far behind its middle the wall is; back=4 moves it until its back is so
// far from the wall; up=165 is where it hangs, turn=-20 how it stands; wallshade=no keeps its shade off the wall, where an
// opening may be. With more than triangles=600 its details grow coarser.
Room PaintAlone(Interior piece, const Words& stand, const std::string& textures);
