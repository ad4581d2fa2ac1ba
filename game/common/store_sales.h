// StoreSales: the sale in which gems are cheaper. Each event that has one registers it; one at a time counts.
#pragma once
#include <string>

#include "engine/base/enumeration.h"
#include "game/core/tables/place_config.h"

ENUM(StoreSaleType, int, None = 0, StoreSale = 1, FashionWeek = 2, Maze = 3, Brush = 4, Halloween = 5,
     Festival_A = 6, Festival_B = 7, Sorting = 8)

struct GemSale {
  std::string_view name;
  StoreSaleType (*current)();  // None while it has no sale
  auto Place() const { return PlaceConfig::Of(std::string(name), &PlaceConfig::sales); }
};

struct StoreSales {
  static StoreSaleType Current();
  static std::string
  CurrentActivity();  // under which the shop's tables have its gems: "StoreSale_Maze", "Default"
};
