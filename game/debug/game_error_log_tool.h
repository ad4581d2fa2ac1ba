// GameErrorLogTool: reports every exception that reaches the log, from whatever thread, to the analytics: at
// most three events "exception_trace" for each. What goes wrong while it reports is only logged.
#pragma once
#include <string>
#include <vector>

#include "game/core/analytics/game_analytics.h"

struct LogMessage;

class GameErrorLogTool {
 public:
  static void InitTool();  // a second call does nothing
  static void Shutdown();

  struct Report {
    std::string name;
    GameAnalytics::Parameters parameters;
  };
  // The message and the stack in pieces. What is too long for three events is dropped.
  static std::vector<Report> EventsOf(const std::string& condition, const std::string& stacktrace);

 private:
  static void OnLogMessage(const LogMessage& message, void*);
  static void SendEvent(const std::string& condition, const std::string& stacktrace);
  static void AddDebug();
};
