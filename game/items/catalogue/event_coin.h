// EventCoin: the currency of a new event. It is called like its row in content/wardrobe, and has its counter, its flight and its
// place in reports by that name:
//
//   .currency = EventCoin<"RainCoin">::Id()
#pragma once
#include "engine/base/coined.h"
#include "game/items/catalogue/currency_bar_type.h"

template <CoinedName name>
struct EventCoin {
  static constexpr std::string_view Id() {
    static_cast<void>(Coined<PropCategory, name>());
    static_cast<void>(Coined<CurrencyBarType, name>());
    return text.Text();
  }

 private:
  static constexpr CoinedName text = name;
};
