// The wardrobe's collections: things to wear that belong together. A collection is itself a prop that is
// owned.
#pragma once
#include <string>
#include <vector>

#include "game/core/tables/feature_open_config.h"
#include "game/items/catalogue/prop_item_config.h"

ENUM(CollectionGroupType, int, None = 0, Basic = 1, Event = 2, Premium = 3, Child = 4)
ENUM(CollectionDisplayType, int, None = 0, ForceHide = 1, Gained = 2)  // Gained: listed once it is owned
ENUM(WardrobeCollectionType, int, None = 0, Premium = 1, Events = 2, Basic = 3,
     Boosters = 4)  // the wardrobe's tabs

struct WardrobeCollectionConfig : PropItemConfig {
  std::string sprint;  // read by nobody; the tables have it
  std::string collectionIcon;
  std::string source;  // what hands it out; empty: nothing
  int sourceIndex = 0;
  std::string lockId;       // of the row that prices a premium one
  std::string capitalName;  // key of its name in capitals
  CollectionGroupType groupType = CollectionGroupType::None;
  FeatureID featureId = FeatureID::None;  // that hands it out
  CollectionDisplayType displayType = CollectionDisplayType::None;
  std::string parentCollectionId, childTitle;  // it shows below its parent, under this title
  std::vector<std::string> items;              // filled from the clothes' own rows when the game starts
  RECORD_OF(PropItemConfig, sprint, collectionIcon, source, sourceIndex, lockId, capitalName, groupType,
            featureId, displayType, parentCollectionId, childTitle, items)

  bool IsEvent() const { return groupType == CollectionGroupType::Event; }
  bool IsPremium() const { return groupType == CollectionGroupType::Premium; }
  bool IsContest() const { return source == "Contest_Collection"; }
  WardrobeCollectionType Tab() const {
    return IsEvent()     ? WardrobeCollectionType::Events
           : IsPremium() ? WardrobeCollectionType::Premium
                         : WardrobeCollectionType::Basic;
  }
};

struct WardrobeConfigJson {
  Dict<std::string, WardrobeCollectionConfig> propConfigWardrobe;
  RECORD(propConfigWardrobe)
};
