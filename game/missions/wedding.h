// The story ends with a wedding: the bride in what she has just been given to wear, her friends around her, and behind
// them the whole town.
#pragma once
#include <string>

#include "game/characters/role/role.h"

// From the covered stage, on which she stands, to the covered stage.
Task<> Wedding(std::string dialogue, Ref<Role> bride, bool isAutoPlay);
