// ObedientPlayer: does whatever the guides ask for. Scripts and tests stay short with her, and survive new layouts.
//
//   follow MenuRoleView/_level 6      # in a script: until it shows this text
//   follow tutorial                   # until all guides that count are done
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/task.h"

struct ObedientPlayer {
  // Pictures of all steps go into a folder, if there is one. Throws when nobody says how to go on.
  static Task<> Play(std::function<bool()> isOver, std::string pictures = {});
  // What she would touch now. Alone: nobody has told her anything for a while.
  static std::optional<Vector2> NextPlace(bool isAlone);
  static Task<> Follow(const std::vector<std::string>& words);  // the command of scripts
};
