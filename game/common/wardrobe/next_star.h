// NextStar: a result that has just missed its next star. One piece that was worn can make up for it, with a star or two of its
// own. The player's things only: what a mission lends can't be improved.
//
//   const std::optional<NextStar> offer = NextStar::Find(look.dressIds, missingPoints);
//   if (offer && co_await offer->Ask(starsReached)) ...   // count the outfit anew
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/base/task.h"

class PropBagData;

struct NextStar {
  const PropBagData* piece = nullptr;
  int stars = 0;    // that it needs
  int gain = 0;     // what they add
  int missing = 0;  // points

  static std::optional<NextStar> Find(const std::vector<std::string>& dressIds, int missing);
  Task<bool> Ask(int starsReached) const;  // the wardrobe defines it; true when she has bought them
};
