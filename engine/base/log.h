// The engine's log: three channels and two kinds of failure. It needs nothing else of the engine, so anything
// may write to it at any time, from any thread. The game's tagged log (LogUtil) writes through it.
#pragma once
#include <exception>
#include <string>
#include <string_view>

#include "engine/base/enumeration.h"
#include "engine/base/text.h"

ENUM(LogKind, int, Error = 0, Assertion = 1, Warning = 2, Log = 3, Exception = 4)

struct LogMessage {
  LogKind kind;
  std::string text;
  std::string stack;  // of errors, assertions and exceptions; one call a line
  bool isExpected = false;
};

// What is written while one of these lives belongs to the ordinary course of things, though it is a warning or an error. It
// carries a mark for whoever listens, and isn't printed.
//
//   const ExpectedLog expected;
//   LogWarning("There is no network");
class ExpectedLog {
 public:
  ExpectedLog() { ++depth_; }
  ExpectedLog(const ExpectedLog&) = delete;
  ~ExpectedLog() { --depth_; }
  static bool IsOn() { return depth_ > 0; }

 private:
  static inline thread_local int depth_ = 0;
};

class EngineLog {
 public:
  static void Write(LogKind kind, std::string_view text);
  static void WriteException(std::exception_ptr error, std::string_view where = {});

  // Messages less grave than the filter's kind are dropped: Log lets all pass, Exception only exceptions.
  static LogKind Filter();
  static void SetFilter(LogKind kind);

  // A listener is called on the thread that writes, before the message is printed; messages written by a
  // listener are printed, not delivered again. Returns the number for Unsubscribe.
  using Listener = void (*)(const LogMessage& message, void* context);
  static int Subscribe(Listener listener, void* context = nullptr);
  static void Unsubscribe(int id);
};

template <class... Arguments>
void LogInfo(std::string_view text, const Arguments&... arguments) {
  EngineLog::Write(LogKind::Log, sizeof...(arguments) ? Format(text, arguments...) : std::string(text));
}
template <class... Arguments>
void LogWarning(std::string_view text, const Arguments&... arguments) {
  EngineLog::Write(LogKind::Warning, sizeof...(arguments) ? Format(text, arguments...) : std::string(text));
}
template <class... Arguments>
void LogError(std::string_view text, const Arguments&... arguments) {
  EngineLog::Write(LogKind::Error, sizeof...(arguments) ? Format(text, arguments...) : std::string(text));
}

std::string DescribeException(std::exception_ptr error);  // its type and text

// Runs something that may throw; an error is logged as an exception and the caller goes on.
template <class Callable>
bool Guarded(std::string_view where, Callable&& callable) {
  try {
    callable();
    return true;
  } catch (...) {
    EngineLog::WriteException(std::current_exception(), where);
    return false;
  }
}
