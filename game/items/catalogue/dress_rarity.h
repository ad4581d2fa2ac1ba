// DressRarity: how rare a piece is, from 1 to 5. Rarer pieces score higher.
#pragma once
#include <string>

#include "engine/base/enumeration.h"

struct Color;

ENUM(DressRarity, int, None = 0, Rarity_1 = 1, Rarity_2 = 2, Rarity_3 = 3, Rarity_4 = 4, Rarity_5 = 5)

int GetLevelNumber(DressRarity rarity);      // 0 for what is no rarity
Color GetDesColor(DressRarity rarity);       // behind its name; white for what is no rarity
std::string GetDesName(DressRarity rarity);  // in the player's language
