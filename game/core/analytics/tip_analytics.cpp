/*
 * Reports a tip shown to the player as an event, with its key and the place where she is.
 */
#include "game/core/analytics/tip_analytics.h"

#include "game/core/analytics/analytics_key.h"
#include "game/core/analytics/game_analytics.h"

void SendTipShown(const std::string& tipKey) {
  if (tipKey.empty()) return;
  GameAnalytics::LogEvent("ingame_error_message",
                          {{"tip_message", tipKey}, {"location", AnalyticsKey::SceneLocation()}});
}
