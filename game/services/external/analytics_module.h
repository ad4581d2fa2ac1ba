// AnalyticsModule: the door through which analytics leave the game. Without services they reach the log only.
#pragma once
#include "game/core/analytics/game_analytics.h"
#include "game/services/external/external_module.h"

class EventQueue;

class AnalyticsModule : public ExternalModule {
 public:
  AnalyticsModule();
  ~AnalyticsModule() override;
  void OnStartup() override;
  void SendEvent(EventTargets targets, const std::string& name, const GameAnalytics::Parameters& parameters,
                 const std::string& token);
  void Save();  // what still waits, before the game may end

 private:
  Ref<EventQueue> queue_;  // null without services
};
