// The wardrobe's collections: things to wear that belong together. A collection is itself a prop that is
// owned.
#pragma once
#include <string>
#include <vector>

#include "game/items/catalogue/prop_item_config.h"

ENUM(CollectionGroupType, int, None = 0, Basic = 1, Event = 2, Premium = 3, Child = 4)

struct WardrobeCollectionConfig : PropItemConfig {
  std::string collectionIcon;
  std::string source;  // what hands it out; empty: nothing
  int sourceIndex = 0;
  CollectionGroupType groupType = CollectionGroupType::None;
  std::vector<std::string> items;  // filled from the clothes' own rows when the game starts
  RECORD_OF(PropItemConfig, collectionIcon, source, sourceIndex, groupType, items)

  bool IsEvent() const { return groupType == CollectionGroupType::Event; }
  bool IsPremium() const { return groupType == CollectionGroupType::Premium; }
};

struct WardrobeConfigJson {
  Dict<std::string, WardrobeCollectionConfig> propConfigWardrobe;
  RECORD(propConfigWardrobe)
};
