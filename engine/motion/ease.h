// How a movement gathers and loses speed.
#pragma once
#include "engine/base/enumeration.h"

ENUM(Ease, int, Linear, SineIn, SineOut, SineInOut, QuadIn, QuadOut, QuadInOut, CubicIn, CubicOut, CubicInOut,
     QuartIn, QuartOut, QuartInOut, BackIn, BackOut, BackInOut)

float Eased(Ease ease, float t);  // t from 0 to 1
