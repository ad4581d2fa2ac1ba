// In a mode of several rounds, what she wore in one of them rests in the next:
//
//   RestClothes(resting, look.dressIds, round);
//   Dressup::Open({.role = her, .resting = resting});
#pragma once
#include <string>
#include <vector>

#include "engine/base/dict.h"

// Clothes and accessories; hair, makeup and her body never rest.
bool ClothShouldMarkAsUsed(std::string_view id);
void RestClothes(Dict<std::string, int>& resting, const std::vector<std::string>& worn, int round);  // from 1
