// SceneSwitchControl: the way from one scene of the game to the next.
#pragma once
#include <string>

#include "engine/base/task.h"

struct SceneSwitchControl {
  // Ends when the new scene stands. From the first arrival on, the player's document is saved.
  static Task<> SwitchTo(std::string sceneName);
};
