// GameAnalytics: what the game tells about how it is played. Every event leaves through here:
//
//   GameAnalytics::LogEvent("shop_entered", {{"shop_name", name}, {"visits", 3}});
//
// OnEvent tells each one, also where no service takes it.
#pragma once
#include "engine/base/enumeration.h"
#include "engine/base/event.h"
#include "game/core/analytics/analytics_value.h"

// Flags: who gets an event. Attribution learns which advertisement brought a player; it takes events with a token only.
ENUM(EventTargets, int, Analytics = 1, Attribution = 2, Both = 3)

struct GameAnalytics {
  using Parameters = AnalyticsParameters;

  // An empty text goes out as "none".
  static void LogEvent(const std::string& eventName, Parameters eventParams = {});
  static void LogEvent(EventTargets targets, const std::string& eventName, Parameters eventParams,
                       const std::string& eventToken);
  static Event<const std::string&, const Parameters&>& OnEvent();

  // What is told about the player with every event: her level, her money. Defined where both are known.
  static Parameters UserProperties();

 private:
  static void Forward(EventTargets targets, const std::string& eventName, const Parameters& eventParams,
                      const std::string& eventToken);  // to the services, which define it
};
