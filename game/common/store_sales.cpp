/*
 * Asks the registered events in turn for a gem sale and turns the answer into the activity name
 * that the shop's tables use.
 */
#include "game/common/store_sales.h"

#include "game/core/start/unowned.h"

static const bool isAsked = Registry<Unowned>::Add(
    {"sales of gems", [] { return PlaceConfig::Without<GemSale>(&PlaceConfig::sales); }});

StoreSaleType StoreSales::Current() {
  // When two sales overlap, the registry's order decides.
  for (const GemSale& event : Registry<GemSale>::All())
    if (const StoreSaleType sale = event.current(); sale != StoreSaleType::None) return sale;
  return StoreSaleType::None;
}

std::string StoreSales::CurrentActivity() {
  switch (const StoreSaleType sale = Current()) {
    case StoreSaleType::None:
      return "Default";
    // The default below would make "StoreSale_StoreSale" of it.
    case StoreSaleType::StoreSale:
      return "StoreSale";
    case StoreSaleType::FashionWeek:
      return "StoreSale_FW";
    default:
      return "StoreSale_" + NameOf(sale);
  }
}
