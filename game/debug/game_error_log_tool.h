// GameErrorLogTool: reports every exception that reaches the log, from whatever thread, to the analytics: at most
// three events "exception_trace" for each. What goes wrong while it reports is only logged.
#pragma once
#include <string>

struct LogMessage;

class GameErrorLogTool {
 public:
  static void InitTool();  // a second call does nothing
  static void Shutdown();

 private:
  static void OnLogMessage(const LogMessage& message, void*);
  static void AddExceptionLog(const std::string& condition, const std::string& stacktrace);
  static void SendEvent(const std::string& condition, const std::string& stacktrace);
  static void AddDebug();
};
