/*
 * Keeps one location text for the whole process. It starts as the loading scene, goes back to that
 * on a reset, and reads as the main scene while empty.
 */
#include "game/core/analytics/analytics_key.h"

#include "game/core/log/log_util.h"
#include "game/core/start/singleton.h"

static std::string& Current() {
  static std::string current = AnalyticsKey::Location_Loading;
  return current;
}

std::string AnalyticsKey::SceneLocation() { return Current().empty() ? Location_MainScene : Current(); }

void AnalyticsKey::SetLocation(const std::string& location) {
  RuntimeResetter::Register("AnalyticsKey", [] { Current() = Location_Loading; });
  if (!location.empty()) LogUtil::LogDebug("SetLocation -> " + location);
  Current() = location;
}
