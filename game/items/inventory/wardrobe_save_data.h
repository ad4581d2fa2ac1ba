// What the wardrobe remembers about the player's things.
#pragma once
#include <string>
#include <vector>

#include "engine/base/record.h"

struct WardrobeSaveData {
  std::vector<std::string> newList;  // shown with a "new" mark
  std::vector<std::string> oldList;  // seen; never new again
  RECORD(newList, oldList)
};
