// The screen's size and the area free of notches and rounded corners, in pixels, origin bottom left.
#pragma once
#include "engine/base/math.h"

namespace Screen {
Vector2 Size();
Rect SafeArea();  // the whole screen unless the device, or a simulation of one, says otherwise
void SetSize(Vector2 pixels);
void SetSafeArea(Rect pixels);
}  // namespace Screen
