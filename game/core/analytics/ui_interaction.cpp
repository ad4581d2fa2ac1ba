#include "game/core/analytics/ui_interaction.h"

#include "game/core/analytics/game_analytics.h"

void SendUIInteraction(const std::string& type, const std::string& name, const std::string& action,
                       const std::string& location) {
  GameAnalytics::LogEvent(
      "ui_interaction",
      {{"ui_type", type}, {"ui_location", location}, {"ui_name", name}, {"ui_action", action}});
}
