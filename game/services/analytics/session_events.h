// AnalyticsSession: when the player comes and goes, and how long the game took to load.
#pragma once
#include <string>
#include <vector>

#include "game/core/analytics/game_analytics.h"
#include "game/core/start/registry.h"

struct AnalyticsSession {
  // Silent until then. A return within five minutes goes on with the session before.
  static void OnHomeLoaded();
  static void SendSessionStarted();
  static void SendSessionEnded();
};

// Sessions name the timed events that run; each area adds its own, the lower places first.
struct SessionEvents {
  int place;
  std::vector<std::string> (*running)();
  int Place() const { return place; }
};
struct SessionParameter {
  std::string_view name;
  std::string (*value)();  // left out while it is empty
};
