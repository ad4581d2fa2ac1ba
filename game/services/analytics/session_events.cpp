/*
 * Sends the loading times once the home has loaded, and from then on the starts and ends of
 * sessions. OnHomeLoaded opens the gate isSending, which the other two senders check. Both session
 * events carry what the registered areas report as running.
 */
#include "game/services/analytics/session_events.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "game/core/analytics/analytics_place.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/singleton.h"
#include "game/services/analytics/game_analytics_module.h"

START_UP_STEP("AnalyticsSession.SendSessionEnded", &AnalyticsSession::SendSessionEnded)

namespace {

struct State {
  bool isSending = false;
  DateTime leftAt;
};
State state;

GameAnalytics::Parameters RunningParameters() {
  GameAnalytics::Parameters parameters;
  if (!GameEntry::IsModuleStarted()) return parameters;  // nothing runs before the game does
  // The number runs on across all areas and skips empty names, so the keys have no gaps:
  // active_event1, active_event2.
  int number = 0;
  for (const SessionEvents& events : Registry<SessionEvents>::All())
    for (const std::string& name : events.running())
      if (!name.empty()) parameters[Format("active_event{0}", ++number)] = name;
  for (const SessionParameter& parameter : Registry<SessionParameter>::All())
    if (const std::string value = parameter.value(); !value.empty())
      parameters[std::string(parameter.name)] = value;
  return parameters;
}

}  // namespace

void AnalyticsSession::OnHomeLoaded() {
  if (state.isSending) return;
  RuntimeResetter::Register("AnalyticsSession", [] { state = {}; });
  // Has to be set before SendSessionStarted below, which otherwise returns at once.
  state.isSending = true;
  GameAnalyticsModule& module = GameEntry::GetModule<GameAnalyticsModule>();
  const double now = FrameClock::Current().realTime;
  // Time away is taken off: at 30 seconds, with a start at 4 and 6 seconds away, the game's own
  // loading time is 20.
  GameAnalytics::LogEvent("loading_time",
                          {{"loading_time", int(now)},
                           {"game_loading_time", int(now - module.StartedAt() - module.BackgroundTime())}});
  module.EndLoading();
  AnalyticsPlace::EndLoading();
  SendSessionStarted();
}

void AnalyticsSession::SendSessionStarted() {
  // leftAt is the time of the last end told. After 4 minutes away nothing is sent, after exactly 5
  // a new start is.
  if (!state.isSending || GameGlobalUtil::Now() - state.leftAt < TimeSpan::FromMinutes(5)) return;
  GameAnalytics::LogEvent("session_started", RunningParameters());
}

void AnalyticsSession::SendSessionEnded() {
  if (!state.isSending) return;
  GameAnalytics::LogEvent("session_ended", RunningParameters());
  state.leftAt = GameGlobalUtil::Now();
}
