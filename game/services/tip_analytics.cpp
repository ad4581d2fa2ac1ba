/*
 * Logs a tip's key together with the place where it was shown; an empty key sends nothing.
 */
#include "game/services/tip_analytics.h"

#include "game/services/analytics_key.h"
#include "game/services/game_analytics.h"

void SendTipShown(const std::string& tipKey) {
  if (tipKey.empty()) return;
  GameAnalytics::LogEvent("ingame_error_message",
                          {{"tip_message", tipKey}, {"location", AnalyticsKey::SceneLocation()}});
}
