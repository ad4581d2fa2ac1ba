// Unowned: names that stand in an ordered list, but that no area has registered. Each list tells its own; a test finds none.
//
//   static const bool isAsked = Unowned::Register("map buttons", [] { return ButtonsWithoutOwner(); });
#pragma once
#include <string>
#include <vector>

struct Unowned {
  using Names = std::vector<std::string>;
  static bool Register(std::string list, Names (*names)());  // before main begins
  static Names All();                                        // "map buttons: Maze"
};
