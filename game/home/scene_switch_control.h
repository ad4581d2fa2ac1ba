// SceneSwitchControl: the way from one scene of the game to the next.
#pragma once
#include <functional>
#include <string>

#include "engine/base/task.h"

struct SceneSwitchControl {
  // Behind the loading screen, until the player's character stands in the new scene. From the first arrival on, the
  // player's document is saved. `isPrepared`: what else the scene needs is there. `onArrival` runs before she sees it.
  static Task<> SwitchTo(std::string sceneName, std::function<bool()> isPrepared = {},
                         std::function<Task<>()> onArrival = {});
};
