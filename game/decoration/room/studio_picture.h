// A studio from far enough away to see all of it: the window of its house, and the popups about it, show this.
#pragma once
#include <memory>

#include "engine/base/math.h"

class StudioRoom;
class Texture;

std::shared_ptr<const Texture> DrawStudio(const StudioRoom& room);  // it may be switched off
Vector2 PlaceInPicture(Vector3 place);  // from its middle, in halves of its size; `place` as in the studio
