/*
 * Passes pauses on to the analytics session, saves the analytics during a pause and on quitting,
 * and adds up the time away while loading.
 */
#include "game/services/analytics/game_analytics_module.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "game/core/start/game_entry.h"
#include "game/services/analytics/session_events.h"
#include "game/services/analytics/told_events.h"
#include "game/services/external/analytics_module.h"
#include "game/services/external/external_manager.h"

GAME_MODULE(GameAnalyticsModule)

GameAnalyticsModule::GameAnalyticsModule() : startedAt_(FrameClock::Current().realTime) {}

void GameAnalyticsModule::InitModule() { ToldEvents::Listen(); }

void GameAnalyticsModule::OnApplicationPause(bool isPaused) {
  isPaused ? AnalyticsSession::SendSessionEnded() : AnalyticsSession::SendSessionStarted();
  CountAbsence(isPaused);
  isPaused_ = isPaused;
}

// The last update of a pause comes when all modules have said what they had to say.
void GameAnalyticsModule::Update(float, float) {
  if (isPaused_) ExternalManager::Instance().analytics->Save();
}

void GameAnalyticsModule::OnApplicationQuit() { ExternalManager::Instance().analytics->Save(); }

// Pause and loss of focus overlap, so only the outermost pair counts. Focus lost at 10, paused at
// 11, resumed at 20 and focused at 21 adds 11 seconds.
void GameAnalyticsModule::CountAbsence(bool isLeaving) {
  if (!isLoading_) return;
  const double now = FrameClock::Current().realTime;
  if (isLeaving && depth_ == 0) leftAt_ = now;
  if (!isLeaving && depth_ == 1) backgroundTime_ += now - leftAt_;
  // Never below zero, so a return without a departure cannot spoil the next count.
  depth_ = std::max(0, depth_ + (isLeaving ? 1 : -1));
}
