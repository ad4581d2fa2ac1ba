// What the wardrobe remembers: its level, and which of the player's things she has not looked at yet.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/items/catalogue/wardrobe_collection_config.h"

struct WardrobeSaveData {
  int wardrobeLevel = 1;
  int wardrobeExp = 0;                                    // within the level
  int wardrobeAllExp = 0;                                 // ever gained
  bool newMenu = false;                                   // something new came while the wardrobe was closed
  std::vector<std::string> newList;                       // ids that are shown with a "new" mark
  std::vector<std::string> oldList;                       // seen; never new again
  std::vector<WardrobeCollectionType> collectionRedList;  // tabs with a dot, until they are opened
  bool mapButtonAppear = false;  // the wardrobe's level shows from its first points on
  SAVED_RECORD(wardrobeLevel, wardrobeExp, wardrobeAllExp, newMenu, newList, oldList, collectionRedList,
               mapButtonAppear)

  bool ContainsNew(std::string_view id) const;
  bool HasSeen(std::string_view id) const;
  bool AddNew(std::string_view id);     // false for what is new already or was seen once
  bool RemoveNew(std::string_view id);  // false when it wasn't new; it never will be from now on
};
