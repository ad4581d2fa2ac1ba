// PropCategory: what a thing that can be owned, earned or spent is, and how it behaves because of that.
// Saved data holds the numbers.
#pragma once
#include <string_view>

#include "engine/base/enumeration.h"

ENUM(PropCategory, int, None = 0, SoftCurrency = 101, HardCurrency = 102, SkipAds = 103, StylistPoint = 131,
     WardrobePoint = 132, WardrobeBooster = 133, Feature = 134, RandomItem = 135, Clothes = 201,
     Accessories = 202, Customisation = 203, Makeup = 204, WardrobeCollection = 301, Client = 401,
     RewardGroup = 501, ProgressShop = 601, ContestCurrency = 701, Energy = 702, FWButton = 801,
     MazeCoin = 810, Brush = 820, Spinner = 830, HalloweenCoin = 900, FestivalCoin_A = 901,
     FestivalCoin_B = 902, RoomDecoKey = 1000, RoomDecoItem = 1001, RoomDecoStudio = 1002,
     RoomDecoPlacement = 1003, SortingPiece = 1010, ZodiacCoin_A = 1020, ZodiacCoin_B = 1021)

bool IsDressAsset(PropCategory category);     // can be worn
bool IsStackable(PropCategory category);      // a grant adds to the count; others are owned once
bool IsFlyToCurrency(PropCategory category);  // as a reward it flies to a counter at the top
bool IsFlyToDeco(PropCategory category);
bool HasCollectAnimation(PropCategory category);
bool IsSpecialCurrency(PropCategory category);  // of a timed event
bool IsPriceCurrency(PropCategory category);    // prices are in it

// The one prop of a currency's category; empty where the category has several, or none.
std::string_view GetPropId(PropCategory category);
