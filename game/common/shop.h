// Shop: what other features ask of the shop. game/shop defines it.
#pragma once
#include <string>

struct Shop {
  static bool Exists(const std::string& group);  // it sells such things: "Coins"
  static void Open(const std::string& group);    // and shows them; only from the home and what its menu opens
  static std::string TakeRequestedSection();     // for the shop's panel: where it was asked to begin
};
