// Unowned: names that stand in an ordered list, but that no area has registered. Each list tells its own; a test finds none.
//
//   static const bool isAsked = Unowned::Register("map buttons", [] { return ButtonsWithoutOwner(); });
#pragma once
#include <algorithm>
#include <string>
#include <vector>

struct Unowned {
  using Names = std::vector<std::string>;
  static bool Register(std::string list, Names (*names)());  // before main begins
  static Names All();                                        // "map buttons: Maze"

  // For lists whose places are an enumeration, which begins with 0: those without an owner.
  template <class Owners, class Place>
  static Names Places(const Owners& owners, Place last, auto placeOf) {
    Names names;
    for (int i = 0; i <= int(last); ++i)
      if (std::ranges::find(owners, Place(i), placeOf) == std::ranges::end(owners))
        names.push_back(std::to_string(i));
    return names;
  }
};
