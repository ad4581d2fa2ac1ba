/*
 * Sends every event along one path: empty texts are filled in, the services get it, the debug log
 * shows it, and the listeners of OnEvent hear it last. The short LogEvent goes to Analytics alone,
 * without a token.
 */
#include "game/core/analytics/game_analytics.h"

#include "engine/base/clock.h"
#include "game/core/log/log_util.h"

void GameAnalytics::LogEvent(const std::string& eventName, Parameters eventParams) {
  LogEvent(EventTargets::Analytics, eventName, std::move(eventParams), "");
}

void GameAnalytics::LogEvent(EventTargets targets, const std::string& eventName, Parameters eventParams,
                             const std::string& eventToken) {
  // The parameters are the function's own copy, so the caller's stay as they were.
  for (auto& [name, value] : eventParams)
    if (value.IsEmpty()) value = "none";
  Forward(targets, eventName, eventParams, eventToken);
  // Asked first, so that the JSON is built only when the line will be shown.
  if (LogUtil::IsShown(LogLevel::Debug)) {  // without the token, a secret of the attribution service
    std::string values;
    AppendJson(values, eventParams);
    LogUtil::LogDebug(Format("GameAnalytics->LogEvent: [{0}] [{1}] event - [{2}]: params: {3}",
                             FrameClock::Current().frame, targets, eventName, values));
  }
  OnEvent()(eventName, eventParams);
}

Event<const std::string&, const GameAnalytics::Parameters&>& GameAnalytics::OnEvent() {
  static Event<const std::string&, const Parameters&> onEvent;
  return onEvent;
}
