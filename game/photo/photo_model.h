// The player as her own model: a copy of her, dressed in nothing but what is hers by nature: hair, skin and their colours.
#pragma once
#include <string>
#include <vector>

#include "game/characters/role/role.h"

std::vector<std::string> OwnNature(const Role& her);  // those ids of her look
