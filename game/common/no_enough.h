// NoEnough: what she wants costs more than she has. A popup sells her what is missing, and what she wanted goes on:
//
//   if (co_await NoEnough::Cover({{"Booster_Dress", 5}, {"SoftCurrency", 250}})) StarUp::Buy(piece);
//
// The shop defines it.
#pragma once
#include <vector>

#include "engine/base/task.h"
#include "game/core/start/registry.h"
#include "game/items/inventory/price.h"

// While one lives, what she has paid for is on its way: a clock that runs out meanwhile waits, and says so.
struct Paying {
  Paying() { ++count; }
  ~Paying() { --count; }
  Paying(const Paying&) = delete;
  static bool IsUnderWay() { return count > 0; }

 private:
  static inline int count = 0;
};

// What isn't sold, but won somewhere: a popup that leads there.
struct CurrencyWay {
  std::string_view currency;
  Task<> (*lead)();
};

struct NoEnough {
  // True at once if she has all of it. False if she leaves, or if something that is missing isn't on sale.
  // Analytics learn from which button she came, where it has a name of its own.
  static Task<bool> Cover(std::vector<Price> costs, std::string button = {});
};
