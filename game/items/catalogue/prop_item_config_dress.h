// PropItemConfig_Dress: something that can be worn, from a hat to a lipstick.
#pragma once
#include <vector>

#include "game/items/catalogue/dress_category.h"
#include "game/items/catalogue/dress_rarity.h"
#include "game/items/catalogue/dress_traits.h"
#include "game/items/catalogue/prop_item_config.h"

// How it is priced when it is sold as a part of its collection.
ENUM(PriceFunc, int, CollectionUnlock = 0, BirthStoneOffer = 1)

struct PropItemConfig_Dress : PropItemConfig {
  std::string defaultColor;  // of a hair style: the hair colour that comes with it
  std::string paint;         // of make-up and colours of the body: "#D25C66"
  DressCategory clothesType = DressCategory::None;
  DressRarity rarity = DressRarity::None;
  DressColor color = DressColor::None;
  DressTag1 tagA1 = DressTag1::None, tagA2 = DressTag1::None;
  DressTag2 tagB1 = DressTag2::None, tagB2 = DressTag2::None;
  std::string collectionId;
  int collectionIndex = 0;
  std::string lockId;  // of the row that prices it in the store
  std::string source;  // where it can be won; mystery rewards draw what has none
  int sourceIndex = 0;
  int UIIndex = 0;             // its place in lists
  std::string itemPowerCoeff;  // read by nobody; the tables have it
  PriceFunc priceFunc = PriceFunc::CollectionUnlock;
  std::string collectionUnlockSinglePrice, collectionUnlockMultiPrice;
  float saleDiscount = 0;  // the factor of its price in sales; 0: none
  RECORD_OF(PropItemConfig, defaultColor, paint, clothesType, rarity, color, tagA1, tagA2, tagB1, tagB2,
            collectionId, collectionIndex, lockId, source, sourceIndex, UIIndex, itemPowerCoeff, priceFunc,
            collectionUnlockSinglePrice, collectionUnlockMultiPrice, saleDiscount)

  std::string GetName() const override;  // that of its collection, if it has one
  bool Contains(DressTag2 tag) const { return tag == tagB1 || tag == tagB2; }
  bool IsFitTags(DressTag2 tag, DressTag2 tag2) const;  // has both themes; None asks for nothing
  bool IsFitBonus(const std::vector<DressTag1>& bonusTag) const;
  float GetSaleDiscount() const { return saleDiscount > 0 ? saleDiscount : 1; }
};

struct PropConfigJsonDress {
  Dict<std::string, PropItemConfig_Dress> propConfigDress;
  RECORD(propConfigDress)
};
