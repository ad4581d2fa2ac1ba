/*
 * Tells of a visit to a shop; a shop without an id goes by its name, so shop_id is empty only when
 * both are.
 */
#include "game/services/analytics/shop_events.h"

#include "game/core/analytics/game_analytics.h"

void AnalyticsShop::SendShopEnter(const std::string& shopName, const std::string& shopSource,
                                  const std::string& shopId) {
  GameAnalytics::LogEvent("shop_entered", {{"shop_source", shopSource},
                                           {"shop_id", shopId.empty() ? shopName : shopId},
                                           {"shop_name", shopName}});
}
