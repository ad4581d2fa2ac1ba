// AnalyticsKey: the words that analytics events use.
#pragma once
#include <string>

struct AnalyticsKey {
  static constexpr const char* DefaultLocation = "main scene";
  static std::string SceneLocation() { return DefaultLocation; }  // where in the game the player is
};
