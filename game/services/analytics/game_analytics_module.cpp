#include "game/services/analytics/game_analytics_module.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "game/core/start/game_entry.h"
#include "game/services/analytics/session_events.h"

GAME_MODULE(GameAnalyticsModule, AnalyticsModule)

GameAnalyticsModule::GameAnalyticsModule() : startedAt_(FrameClock::Current().realTime) {}

void GameAnalyticsModule::OnApplicationPause(bool isPaused) {
  isPaused ? AnalyticsSession::SendSessionEnded() : AnalyticsSession::SendSessionStarted();
  CountAbsence(isPaused);
}

void GameAnalyticsModule::CountAbsence(bool isLeaving) {
  if (!isLoading_) return;
  const double now = FrameClock::Current().realTime;
  if (isLeaving && depth_ == 0) leftAt_ = now;
  if (!isLeaving && depth_ == 1) backgroundTime_ += now - leftAt_;
  depth_ = std::max(0, depth_ + (isLeaving ? 1 : -1));
}
