// NoEnough: what she wants costs more than she has. A popup sells her what is missing, and what she wanted goes on:
//
//   if (co_await NoEnough::Cover({{"Booster_Dress", 5}, {"SoftCurrency", 250}})) StarUp::Buy(piece);
//
// The shop defines it.
#pragma once
#include <vector>

#include "engine/base/task.h"
#include "game/items/inventory/price.h"

struct NoEnough {
  // True at once if she has all of it. False if she leaves, or if something that is missing isn't on sale.
  static Task<bool> Cover(std::vector<Price> costs);
};
