// Unowned: names that stand in a list or a table, but that no area has registered. Each list tells its own; a test finds none.
//
//   static const bool isAsked = Registry<Unowned>::Add({"map buttons", [] { return ButtonsWithoutOwner(); }});
#pragma once
#include <string>

#include "game/core/start/registry.h"

struct Unowned {
  using Names = std::vector<std::string>;
  std::string_view list;
  Names (*names)();

  static Names All();  // "map buttons: Maze"
};
