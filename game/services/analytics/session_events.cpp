#include "game/services/analytics/session_events.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "game/core/analytics/analytics_key.h"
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

struct RunningEvents {
  int place;
  AnalyticsSession::Names (*running)();
};
std::vector<RunningEvents>& Events() {
  static std::vector<RunningEvents> events;
  return events;
}
Dict<std::string, std::string (*)()>& MoreParameters() {
  static Dict<std::string, std::string (*)()> parameters;
  return parameters;
}

GameAnalytics::Parameters RunningParameters() {
  GameAnalytics::Parameters parameters;
  if (!GameEntry::IsModuleStarted()) return parameters;  // nothing runs before the game does
  int number = 0;
  for (const RunningEvents& events : Events())
    for (const std::string& name : events.running())
      if (!name.empty()) parameters[Format("active_event{0}", ++number)] = name;
  for (const auto& [name, read] : MoreParameters())
    if (const std::string value = read(); !value.empty()) parameters[name] = value;
  return parameters;
}

}  // namespace

bool AnalyticsSession::RegisterEvents(int place, Names (*running)()) {
  Events().push_back({place, running});
  std::ranges::stable_sort(Events(), {}, &RunningEvents::place);
  return true;
}

bool AnalyticsSession::RegisterParameter(const std::string& name, std::string (*value)()) {
  MoreParameters()[name] = value;
  return true;
}

void AnalyticsSession::OnHomeLoaded() {
  if (state.isSending) return;
  RuntimeResetter::Register("AnalyticsSession", [] { state = {}; });
  state.isSending = true;
  GameAnalyticsModule& module = GameEntry::GetModule<GameAnalyticsModule>();
  const double now = FrameClock::Current().realTime;
  GameAnalytics::LogEvent("loading_time",
                          {{"loading_time", int(now)},
                           {"game_loading_time", int(now - module.StartedAt() - module.BackgroundTime())}});
  module.EndLoading();
  AnalyticsKey::ClearLocation();
  SendSessionStarted();
}

void AnalyticsSession::SendSessionStarted() {
  if (!state.isSending || GameGlobalUtil::Now() - state.leftAt < TimeSpan::FromMinutes(5)) return;
  GameAnalytics::LogEvent("session_started", RunningParameters());
}

void AnalyticsSession::SendSessionEnded() {
  if (!state.isSending) return;
  GameAnalytics::LogEvent("session_ended", RunningParameters());
  state.leftAt = GameGlobalUtil::Now();
}
