// How analytics call the things that a player owns.
#pragma once
#include <string>

#include "game/items/catalogue/prop_category.h"

class IPropItemConfig;

std::string GetEventName(PropCategory category);       // "coins", "gems"
std::string GetItemType(const IPropItemConfig& item);  // "clothes", "coins"
