// CollectionOffers: shows her what she can complete: one collection in its own window, several in a street of them.
#pragma once
#include <string>

#include "engine/base/task.h"

struct CollectionOffers {
  // False at once when there is nothing to offer. Else they end when she has bought or closed it.
  static Task<bool> ShowNew(std::string openType);  // what she has been given
  static Task<bool> ShowRest();                     // of what she has just bought a piece
  static Task<bool> ShowOne(std::string collection, std::string openType);
  static Task<> ShowForDebugging(std::size_t pieces, bool isSeveral);  // of the table's first ones
};
