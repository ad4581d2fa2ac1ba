// IPropItemConfig: what every row of the catalogue answers, be it a dress, a currency or a client.
#pragma once
#include <string>

#include "engine/base/enumeration.h"

ENUM(PropCategory, int, None = 0, SoftCurrency = 101, HardCurrency = 102, SkipAds = 103, StylistPoint = 131,
     WardrobePoint = 132, WardrobeBooster = 133, Feature = 134, RandomItem = 135, Clothes = 201,
     Accessories = 202, Customisation = 203, Makeup = 204, WardrobeCollection = 301, Client = 401,
     RewardGroup = 501, ProgressShop = 601, ContestCurrency = 701, Energy = 702, FWButton = 801,
     MazeCoin = 810, Brush = 820, Spinner = 830, HalloweenCoin = 900, FestivalCoin_A = 901,
     FestivalCoin_B = 902, RoomDecoKey = 1000, RoomDecoItem = 1001, RoomDecoStudio = 1002,
     RoomDecoPlacement = 1003, SortingPiece = 1010, ZodiacCoin_A = 1020, ZodiacCoin_B = 1021)

ENUM(DressCategory, int, None = 0, Dress = 101, Shoes = 102, Coat = 103, Shirt = 104, Skirt = 105,
     Pants = 106, Underwear = 107, Bag = 201, Earrings = 202, Necklace = 203, Ring = 204, Bracelet = 205,
     Shades = 206, HairColor = 301, HairStyle = 302, EyeColor = 303, SkinColor = 304, BodyShape = 305,
     Lipstick = 401, EyeMakeup = 402, Blush = 403, Nails = 404)

class IPropItemConfig {
 public:
  virtual ~IPropItemConfig() = default;
  virtual const std::string& ConfigId() const = 0;
  virtual PropCategory GetCategory() const = 0;
  virtual std::string GetIcon() const = 0;  // an asset id; may be empty
  virtual std::string GetName() const = 0;  // in the player's language, as the next
  virtual std::string GetDescription() const = 0;

  // Of what can be worn; nothing else has them.
  virtual DressCategory ClothesType() const { return DressCategory::None; }
  virtual std::string DefaultColor() const { return {}; }  // that its icon shows when none is asked for
};
