#include "game/core/analytics/game_analytics.h"

// Without a service events reach the log only.
void GameAnalytics::Forward(EventTargets, const std::string&, const Parameters&, const std::string&) {}
