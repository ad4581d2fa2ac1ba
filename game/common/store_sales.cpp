#include "game/common/store_sales.h"

#include <map>

static auto& Sales() {
  static std::map<StoreSales::Place, StoreSaleType (*)()> sales;
  return sales;
}

bool StoreSales::Register(Place place, StoreSaleType (*current)()) {
  Sales()[place] = current;
  return true;
}

StoreSaleType StoreSales::Current() {
  for (const auto& [place, current] : Sales())
    if (const StoreSaleType sale = current(); sale != StoreSaleType::None) return sale;
  return StoreSaleType::None;
}

std::string StoreSales::CurrentActivity() {
  switch (const StoreSaleType sale = Current()) {
    case StoreSaleType::None:
      return "Default";
    case StoreSaleType::StoreSale:
      return "StoreSale";
    case StoreSaleType::FashionWeek:
      return "StoreSale_FW";
    default:
      return "StoreSale_" + NameOf(sale);
  }
}
