// The colours of the game's look by name, so that templates say color="ink". They are loaded with the style.
#pragma once
#include <string_view>

#include "engine/base/math.h"

void SetNamedColor(std::string_view name, Color color);
bool FindNamedColor(std::string_view name, Color& out);
