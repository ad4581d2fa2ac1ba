// StorePrices: what the phone's store asks for each product, in the player's money and as she is used to read it.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/event.h"

struct StorePrices {
  // "€2.99", in French "2,99 €". Empty while the price isn't known. Another factor than 1 gives an old price.
  static std::string Text(std::string_view product, double factor = 1);
  static double Amount(std::string_view product);  // 2.99; 0 while it isn't known
  static std::string CurrencySign();               // "€"

  // What a purchase brings is counted in dollars, wherever it was made: 300 yen are no 300 dollars.
  static void ReportPaid(std::string_view product);
  static Event<double>& OnRevenuePaid();
};
