// Which counters the bar at the top shows at each place of the game, from the right edge inwards.
#pragma once
#include <vector>

#include "game/core/tables/static_data.h"
#include "game/items/catalogue/currency_bar_type.h"

struct CurrencyBarConfig : GameStaticData {  // by the name of the GameStateType, or of who asks for it
  std::vector<CurrencyBarType> bars;
  std::vector<CurrencyBarType> ofEvents;  // the first of them whose event is on stands there, too
  bool hasSettings = false;  // with the player's head and what belongs to it
  RECORD_OF(GameStaticData, bars, ofEvents, hasSettings)
};
struct CurrencyBarConfigJson {
  Dict<std::string, CurrencyBarConfig> currencyBarConfig;
  RECORD(currencyBarConfig)
};
