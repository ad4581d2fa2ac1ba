#include "game/common/store_sales.h"

#include <map>

#include "game/core/start/unowned.h"

static auto& Sales() {
  static std::map<StoreSales::Place, StoreSaleType (*)()> sales;
  return sales;
}

static const bool isAsked = Unowned::Register("sales of gems", [] {
  return Unowned::Places(Sales(), StoreSales::Plain, [](const auto& sale) { return sale.first; });
});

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
