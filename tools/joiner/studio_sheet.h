// All pieces in all studios, as the game shows them, in one picture: each row is a studio, and in each column every place holds the
// next of what fits there. So one sees what reaches into a wall or into another piece.
#pragma once
#include "engine/draw/picture.h"

// `built` is the built content: rooms, pieces and tables. Columns from `first` on.
Picture DrawStudioSheet(const std::string& built, int first, int columns, int width, int height);
