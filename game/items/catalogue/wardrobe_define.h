#pragma once
#include <string>

#include "game/items/catalogue/dress_category.h"

struct WardrobeDefine {
  // The booster that raises the stars of things of this kind; empty when they have none.
  static std::string GetBoosterID(DressCategory category) {
    return IsUpgradeEnable(category) ? "Booster_" + NameOf(category) : "";
  }
};
