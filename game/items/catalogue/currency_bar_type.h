// CurrencyBarType: the counters that the bar at the top of the home screen can show.
#pragma once
#include <string_view>

#include "game/items/catalogue/prop_category.h"

class IPropItemConfig;

ENUM(CurrencyBarType, int, None = 0, SoftCurrency = 101, HardCurrency = 201, Energy = 301,
     ContestCurrency = 401, SkipAds = 501, StylistPoint = 601, Booster_Dress = 701, Booster_Shoes = 702,
     Booster_Coat = 703, Booster_Shirt = 704, Booster_Skirt = 705, Booster_Pants = 706, Booster_Bag = 707,
     Booster_Earrings = 708, Booster_Necklace = 709, Booster_Ring = 710, Booster_Bracelet = 711,
     Booster_Shades = 712, FWButton = 801, MazeCoin = 810, Brush = 820, SpinCoin = 830, HalloweenCoin = 850,
     FestivalCoin_A = 851, FestivalCoin_B = 852, RoomDecoKey = 900, SortingPiece = 910, ZodiacCoin_A = 920,
     ZodiacCoin_B = 921)

std::string_view ToPropID(CurrencyBarType type);  // empty for None
PropCategory ToPropCategory(CurrencyBarType type);
CurrencyBarType ToCurrencyBarType(std::string_view propId);  // None for what has no counter
CurrencyBarType ToCurrencyBarType(PropCategory category);    // None for boosters: each has its own
CurrencyBarType ToCurrencyBarType(const IPropItemConfig& config);
