/*
 * Builds the event for a touch from four fixed parameters and whatever the caller adds.
 */
#include "game/core/analytics/ui_interaction.h"

void SendUIInteraction(const std::string& type, const std::string& name, const std::string& action,
                       const std::string& location, const GameAnalytics::Parameters& more) {
  GameAnalytics::Parameters parameters{
      {"ui_type", type}, {"ui_location", location}, {"ui_name", name}, {"ui_action", action}};
  // Added after the fixed ones, so an equal key replaces theirs.
  for (const auto& [key, value] : more) parameters[key] = value;
  GameAnalytics::LogEvent("ui_interaction", std::move(parameters));
}
