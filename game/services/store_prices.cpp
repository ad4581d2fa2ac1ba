/*
 * Turns a product's row of prices into an amount, a sign or a localized text. The phone's country
 * code picks the currency afresh at each call, and with it the column of the row that AmountOf
 * reads. Revenue goes another way: it is taken from the dollar column whatever the country, and
 * passed on through an event.
 */
#include "game/services/store_prices.h"

#include <cmath>

#include "engine/base/type_info.h"
#include "game/core/device/native_binding.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/static_data.h"

struct StorePriceConfig : GameStaticData {  // exact amounts
  std::string USD, EUR, JPY;
  RECORD_OF(GameStaticData, USD, EUR, JPY)
};
struct StorePriceConfigJson {
  Dict<std::string, StorePriceConfig> storePriceConfig;
  RECORD(storePriceConfig)
};
REGISTER_TYPE(StorePriceConfig)
TABLE_HOLDER(StorePriceConfigJson)

namespace {

constexpr std::string_view euroCountries = "AT BE CY DE EE ES FI FR GR HR IE IT LT LU LV MT NL PT SI SK";

// Ties a currency to its column by a member pointer, so that one AmountOf serves them all.
struct Money {
  std::string StorePriceConfig::* amount;
  std::string_view sign;
  int coins;  // the smallest ones in a whole
};

Money OfCountry(const std::string& country) {
  if (country == "JP") return {&StorePriceConfig::JPY, "¥", 1};
  // The length is checked because contains() looks for any piece of the text: an empty code or a
  // single "A" would be found too.
  if (country.size() == 2 && euroCountries.contains(country)) return {&StorePriceConfig::EUR, "€", 100};
  return {&StorePriceConfig::USD, "$", 100};
}

}  // namespace

static double AmountOf(std::string_view product, std::string StorePriceConfig::* currency) {
  const auto& rows = StaticDataService<StorePriceConfigJson>::Instance().GameData.storePriceConfig;
  const StorePriceConfig* row = rows.Find(product);
  double amount = 0;
  // A missing row and a text that is no number both give 0, which the callers take for an unknown
  // price.
  return row && ParseFloat(row->*currency, amount) ? amount : 0;
}

static Money HerMoney() { return OfCountry(NativeBinding::Instance().GetCountryCode()); }

double StorePrices::Amount(std::string_view product) { return AmountOf(product, HerMoney().amount); }

std::string StorePrices::CurrencySign() { return std::string(HerMoney().sign); }

std::string StorePrices::Text(std::string_view product, double factor) {
  const Money money = HerMoney();
  const double amount = AmountOf(product, money.amount);
  if (amount <= 0) return "";
  // Counts in whole coins and rounds, since 19.99 * 100 comes out just below 1999 and cutting it
  // off would lose a cent. The 1999 is then split into 19 and 99; 300 yen stay 300, without a
  // second part.
  const long long coins = std::llround(amount * factor * money.coins);
  if (money.coins == 1)
    return GameMultilingualModule::GetLocalizationText("txt_Store_WholePrice", money.sign, coins);
  return GameMultilingualModule::GetLocalizationText("txt_Store_Price", money.sign, coins / money.coins,
                                                     coins % money.coins);
}

void StorePrices::ReportPaid(std::string_view product) {
  const double dollars = AmountOf(product, &StorePriceConfig::USD);
  // An unknown price raises no event.
  if (dollars > 0) OnRevenuePaid()(dollars);
}

Event<double>& StorePrices::OnRevenuePaid() {
  // Made at the first call, so listeners can be added at any time, even before main.
  static Event<double> onRevenuePaid;
  return onRevenuePaid;
}
