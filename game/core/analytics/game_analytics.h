// GameAnalytics: what the game tells about how it is played. Whoever sends it on listens to OnEvent.
#pragma once
#include <string>

#include "engine/base/dict.h"
#include "engine/base/event.h"

struct GameAnalytics {
  using Parameters = Dict<std::string, std::string>;

  static void LogEvent(const std::string& eventName, const Parameters& eventParams);
  static Event<const std::string&, const Parameters&>& OnEvent();
};
