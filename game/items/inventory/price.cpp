/*
 * Works out what a piece costs and takes the payment. PriceOf reads the price from the piece's
 * lock and applies the discount of FactorOf; BuyPiece hands the result to Pay and grants the piece
 * only when that succeeds. An empty price means that the piece can't be bought this way, which is
 * not the same as a price of 0.
 */
#include "game/items/inventory/price.h"

#include <algorithm>
#include <cmath>

#include "engine/base/type_info.h"
#include "game/core/basics/number_tool.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"

REGISTER_TYPE(StoreLockConfig)
TABLE_HOLDER(StoreLockConfigJson)

bool Price::CanPay() const { return GameEntry::GetModule<GamePropManager>().GetItemCount(currency) >= count; }

std::string SpriteOfCurrency(std::string_view currency) {
  return currency == PropID::SoftCurrency   ? "currency/coin"
         : currency == PropID::HardCurrency ? "currency/gem"
                                            : "icons/" + std::string(currency);
}

bool Pay(const std::vector<Price>& prices) {
  // With 50 coins, prices of 30 and 40 would each pass alone, but their sum of 70 doesn't.
  Dict<std::string, int> sums;  // two prices may be of one currency
  for (const Price& price : prices) sums[price.currency] += price.count;
  // All sums are checked before any is taken, so a refusal leaves every currency untouched.
  for (const auto& [currency, count] : sums)
    if (count < 0 || !Price{currency, count}.CanPay()) return false;  // a price never pays her
  // A sum of 0 is skipped, so it raises no change event.
  for (const auto& [currency, count] : sums)
    if (count != 0) GameEntry::GetModule<GamePropManager>().AddItem(currency, -count);
  return true;
}

static float FactorOf(const PropItemConfig_Dress& dress) {
  const PropBagData* piece = GameEntry::GetModule<GamePropManager>().GetItemBagData(&dress);
  const float factor = piece && piece->IsDiscount() ? dress.GetSaleDiscount() : 1;
  // The lower factor wins and the two are not multiplied: 0.8 and 0.5 give 0.5.
  return PieceSales::FactorOf ? std::min(factor, PieceSales::FactorOf(dress)) : factor;
}
int PercentOff(const PropItemConfig_Dress& dress) { return IntUtil::GetSaleInt(FactorOf(dress)); }

std::optional<Price> PriceOf(const PropItemConfig_Dress& dress) {
  std::optional<Price> price = PriceOf(dress.lockId);
  // A piece that a registered PieceSale claims has no price here, even if its lock names one.
  if (!price || std::ranges::any_of(Registry<PieceSale>::All(),
                                    [&](const PieceSale& sale) { return sale.isOf(dress.id); }))
    return std::nullopt;
  const float factor = FactorOf(dress);
  // A factor of 0 or below withdraws the price instead of making the piece free.
  if (factor <= 0) return std::nullopt;
  // With the default rounding mode, 25 at a factor of 0.5 is 12.5 and becomes 12, while 35 gives
  // 17.5 and becomes 18. A factor of 1 or more leaves the price alone.
  if (factor < 1)
    price->count = int(std::nearbyint(float(price->count) * factor));  // halves: to the even neighbour
  return price;
}

std::optional<Price> PriceOf(std::string_view lockId) {
  const auto& locks = StaticDataService<StoreLockConfigJson>::Instance().GameData.storeLockConfig;
  const StoreLockConfig* lock = locks.Find(lockId);
  if (!lock) return std::nullopt;
  if (lock->storeType == GameLockType::SoftCurrency)
    return Price{std::string(PropID::SoftCurrency), lock->currencyCount};
  if (lock->storeType == GameLockType::HardCurrency)
    return Price{std::string(PropID::HardCurrency), lock->currencyCount};
  if (lock->storeType == GameLockType::ContestCurrency)
    return Price{std::string(PropID::ContestCurrency), lock->currencyCount};
  // The lock exists but is of a type that isn't paid in one of these three currencies.
  return std::nullopt;
}

bool BuyPiece(const PropItemConfig_Dress& dress) {
  const std::optional<Price> price = PriceOf(dress);
  // Paying comes before the grant because AddItem refuses nothing; a failed payment ends here with
  // nothing changed.
  if (!price || !Pay({*price})) return false;
  GameEntry::GetModule<GamePropManager>().AddItem(dress.id, 1, 1, PropSource::Store);
  // Only the first accessory bought gets past HasAccessories, and one whose source contains "Gift"
  // doesn't count. The flag is set before OnOpened is called, so whatever runs there finds it set.
  if (dress.category == PropCategory::Accessories && !dress.source.contains("Gift") &&
      !NewFTUESaveData::HasAccessories()) {
    GameEntry::GetModule<StorageManager>().Edit().NewFtueSaveData->_hasAccessories = true;
    NewFTUESaveData::OnOpened();
  }
  return true;
}
