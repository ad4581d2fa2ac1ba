#pragma once
#include <string>

#include "game/core/analytics/analytics_key.h"
#include "game/core/analytics/game_analytics.h"

// What the player touched: "shop", "dailyOffer", "Buy". Where she was is told with it.
void SendUIInteraction(const std::string& type, const std::string& name, const std::string& action,
                       const std::string& location = AnalyticsKey::SceneLocation(),
                       const GameAnalytics::Parameters& more = {});
