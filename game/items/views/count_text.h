// How many of something she has or gets, on its card. Points name their unit: "50 XP", as their star alone could be
// taken for a mission's.
#pragma once
#include <string>

#include "game/items/catalogue/prop_category.h"

std::string CountText(PropCategory category, int count);
