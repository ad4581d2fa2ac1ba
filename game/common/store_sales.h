// StoreSales: the sale in which gems are cheaper. Each event that has one registers it; one at a time counts.
#pragma once
#include <string>

#include "engine/base/enumeration.h"

ENUM(StoreSaleType, int, None = 0, StoreSale = 1, FashionWeek = 2, Maze = 3, Brush = 4, Halloween = 5,
     Festival_A = 6, Festival_B = 7, Sorting = 8)

struct StoreSales {
  // That of an event goes before the plain one. Answers None while it has no sale.
  enum Place { Festival, Hidden, Sorting, Maze, FashionWeek, Plain };
  static bool Register(Place place, StoreSaleType (*current)());

  static StoreSaleType Current();
  static std::string
  CurrentActivity();  // under which the shop's tables have its gems: "StoreSale_Maze", "Default"
};
