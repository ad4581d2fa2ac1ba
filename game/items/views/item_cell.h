// The cards of things (parts/ItemCell): their frame and jewels tell how rare a thing is.
#pragma once
#include "game/items/catalogue/dress_rarity.h"

class SceneObject;

void ShowRarity(const SceneObject& itemCell, DressRarity rarity);  // None: as a simple thing
