// What the wardrobe's rules are built on.
#pragma once
#include <string>

#include "game/core/tables/general_data.h"
#include "game/items/catalogue/dress_category.h"

struct WardrobeDefine {
  static int MaxStar() {  // the highest that a piece can have
    static const int most =
        GeneralDataMgr::HasKey("Max_Star_Level") ? GeneralDataMgr::GetInt("Max_Star_Level") : 8;
    return most;
  }
  // The booster that raises the stars of things of this kind; empty when they have none.
  static std::string GetBoosterID(DressCategory category) {
    return IsUpgradeEnable(category) ? "Booster_" + NameOf(category) : "";
  }
};
