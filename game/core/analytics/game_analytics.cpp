#include "game/core/analytics/game_analytics.h"

void GameAnalytics::LogEvent(const std::string& eventName, const Parameters& eventParams) {
  OnEvent()(eventName, eventParams);
}

Event<const std::string&, const GameAnalytics::Parameters&>& GameAnalytics::OnEvent() {
  static Event<const std::string&, const Parameters&> onEvent;
  return onEvent;
}
