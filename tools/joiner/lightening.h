// Furniture has a limit of triangles, since a studio shows ten pieces at once. What is above it loses its smallest
// details first and then the roundness that nobody sees from where the player stands. Her podium,
// which home shows from near, keeps its own.
#pragma once
#include "engine/draw/room_file.h"

Room Lightened(const Room& piece, size_t triangles, bool hasPodium = false);
