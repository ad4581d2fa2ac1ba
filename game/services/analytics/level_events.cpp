/*
 * Tells a level-up as one mission completed and the next one started: from level 4 on, mission 4
 * ends and mission 5 begins.
 */
#include "game/services/analytics/level_events.h"

#include "game/core/analytics/game_analytics.h"
#include "game/core/basics/game_global_util.h"

void AnalyticsStylistXP::SendLevelUp(int levelBefore) {
  GameAnalytics::LogEvent("level_up", {{"prev_level", levelBefore}});
  GameAnalytics::LogEvent("missionCompleted", {{"missionID", levelBefore}});
  GameAnalytics::LogEvent("missionStarted", {{"missionID", levelBefore + 1}});
}

void AnalyticsStylistXP::SendLevelUpToOne() {
  // An older installation sends nothing here.
  if (GameGlobalUtil::IsNewInstallation) GameAnalytics::LogEvent("missionStarted", {{"missionID", 1}});
}
