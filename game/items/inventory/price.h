// What things cost. Equal prices share a row of the table.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "game/core/start/registry.h"
#include "game/core/tables/static_data.h"

struct PropItemConfig_Dress;

ENUM(GameLockType, int, None = 0, Lock = 1, SoftCurrency = 2, HardCurrency = 3, Store = 4, Collection = 5,
     ContestCurrency = 6, EventLock = 7, TopStylist = 8, FestivalCoin = 9, MissingItem = 10)

struct StoreLockConfig : GameStaticData {
  GameLockType storeType = GameLockType::None;
  int currencyCount = 0;
  RECORD_OF(GameStaticData, storeType, currencyCount)
};
struct StoreLockConfigJson {
  Dict<std::string, StoreLockConfig> storeLockConfig;
  RECORD(storeLockConfig)
};

struct Price {
  std::string currency;  // the id of the prop that is paid with
  int count = 0;
  bool CanPay() const;
  bool operator==(const Price&) const = default;
};
std::string SpriteOfCurrency(std::string_view currency);  // its sprite
// All of it or nothing: false, and nothing changes, when she can't.
bool Pay(const std::vector<Price>& prices);
// What an event makes of this piece's price now: a factor in its sale; 0 while the piece can only be won. The wardrobe knows.
struct PieceSales {
  static inline float (*FactorOf)(const PropItemConfig_Dress& dress) = nullptr;
};
struct PieceSale {  // of an event that sells pieces by itself: their own price is for the time after it
  bool (*isOf)(std::string_view id);
};
// None for what can only be won, or is sold by an event now.
std::optional<Price> PriceOf(const PropItemConfig_Dress& dress);  // now: it may be cheaper than usual
std::optional<Price> PriceOf(std::string_view lockId);
int PercentOff(const PropItemConfig_Dress& dress);  // now; 0: it costs what it always does
// False, and nothing changes, when it has no price or she can't pay it.
bool BuyPiece(const PropItemConfig_Dress& dress);
