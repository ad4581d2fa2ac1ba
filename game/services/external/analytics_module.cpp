/*
 * Passes analytics events from the game to a queue that sends them, and decides which targets each
 * may reach. OnStartup creates the queue, loads what was left and starts its loop;
 * GameAnalytics::Forward leads to SendEvent, which adds to it.
 */
#include "game/services/external/analytics_module.h"

#include "game/services/external/event_queue.h"
#include "game/services/external/external_manager.h"
#include "game/services/external/privacy_module.h"
#include "game/services/external/service_line.h"

AnalyticsModule::AnalyticsModule() = default;
AnalyticsModule::~AnalyticsModule() = default;

void AnalyticsModule::OnStartup() {
  // Without an address queue_ stays null, and SendEvent and Save then do nothing.
  if (ServiceLine::Address().empty()) return;
  queue_ = MakeRef<EventQueue>();
  queue_->Load();
  queue_->Run().Forget();
}

void AnalyticsModule::SendEvent(EventTargets targets, const std::string& name,
                                const GameAnalytics::Parameters& parameters, const std::string& token) {
  if (!queue_) return;
  // Attribution takes events with a token only, and tells advertisers: not against her will.
  const bool isForAttribution = targets != EventTargets::Analytics && !token.empty() &&
                                ExternalManager::Instance().privacy->MayPersonalize();
  // An event that may not go to attribution still goes to analytics, without its token, unless
  // attribution was its only target; then it is dropped.
  if (isForAttribution)
    queue_->Add(targets, name, parameters, token);
  else if (targets != EventTargets::Attribution)
    queue_->Add(EventTargets::Analytics, name, parameters, "");
}

void AnalyticsModule::Save() {
  if (queue_) queue_->Save();
}

void GameAnalytics::Forward(EventTargets targets, const std::string& eventName, const Parameters& eventParams,
                            const std::string& eventToken) {
  ExternalManager::Instance().analytics->SendEvent(targets, eventName, eventParams, eventToken);
}
