/*
 * Filters a message by gravity, hands it to the listeners on the writing thread, then prints it
 * unless it is expected. A mutex guards the list of listeners, the filter is atomic, and a flag of
 * each thread stops a listener's own messages from being delivered again. Exceptions are first
 * turned into text and then take the same path.
 */
#include "engine/base/log.h"

#include <cxxabi.h>
#include <execinfo.h>

#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <mutex>
#include <typeinfo>

struct Subscription {
  int id;
  EngineLog::Listener listener;
  void* context;
};
static std::mutex mutex;
// Made at first use, so code that subscribes while other statics are still being set up finds it
// ready.
static std::vector<Subscription>& Subscriptions() {
  static std::vector<Subscription> all;
  return all;
}
static std::atomic<LogKind> filter = LogKind::Log;

static std::string Demangled(const char* name) {
  int status;
  char* readable = abi::__cxa_demangle(name, nullptr, nullptr, &status);
  std::string text = readable ? readable : name;
  // The readable name was allocated with malloc; when there is none, freeing null does nothing.
  std::free(readable);
  return text;
}

static std::string CallStack() {
  void* calls[40];
  const int count = backtrace(calls, 40);
  char** symbols = backtrace_symbols(calls, count);
  std::string text;
  for (int i = 2; symbols && i < count; ++i) {  // the first two are this log
    const std::string_view symbol = symbols[i];
    const std::size_t open = symbol.find('('), plus = symbol.find('+', open);
    // Takes the name between the bracket and the plus: game(_Z3foov+0x1f) gives foo(). Entries
    // without a name, such as game(+0x1f), are left out.
    if (open == symbol.npos || plus == symbol.npos || plus == open + 1) continue;
    text += Demangled(std::string(symbol.substr(open + 1, plus - open - 1)).c_str()) + "\n";
  }
  std::free(symbols);
  return text;
}

// The numbers of LogKind don't follow severity, Error being 0 and Log 3, so kinds must be compared
// through this.
static int Gravity(LogKind kind) {
  switch (kind) {
    case LogKind::Log:
      return 0;
    case LogKind::Warning:
      return 1;
    case LogKind::Assertion:
      return 2;
    case LogKind::Error:
      return 3;
    case LogKind::Exception:
      return 4;
  }
  return 0;
}

LogKind EngineLog::Filter() { return filter; }
void EngineLog::SetFilter(LogKind kind) { filter = kind; }

void EngineLog::Write(LogKind kind, std::string_view text) {
  if (Gravity(kind) < Gravity(filter)) return;
  thread_local bool delivering = false;
  if (!delivering) {
    std::vector<Subscription> listeners;
    {
      const std::lock_guard lock(mutex);
      // Listeners are called from a copy, outside the lock, so they may subscribe or unsubscribe
      // without a deadlock. One removed meanwhile by another thread can still get this message.
      listeners = Subscriptions();
    }
    if (!listeners.empty()) {
      delivering = true;
      const LogMessage message{kind, std::string(text), Gravity(kind) >= 2 ? CallStack() : std::string(),
                               ExpectedLog::IsOn()};
      for (const Subscription& subscription : listeners) subscription.listener(message, subscription.context);
      delivering = false;
    }
  }
  if (ExpectedLog::IsOn()) return;
  const char* mark = kind == LogKind::Log ? "" : kind == LogKind::Warning ? "warning: " : "error: ";
  std::FILE* out = kind == LogKind::Log ? stdout : stderr;
  // The length is passed along because a string_view need not end in a zero.
  std::fprintf(out, "%s%.*s\n", mark, static_cast<int>(text.size()), text.data());
  if (kind != LogKind::Log) std::fflush(out);
}

std::string DescribeException(std::exception_ptr error) {
  try {
    // Needs a real exception; a null pointer isn't allowed here.
    std::rethrow_exception(error);
  } catch (const std::exception& e) {
    return Demangled(typeid(e).name()) + ": " + e.what();
  } catch (...) {
    const std::type_info* type = abi::__cxa_current_exception_type();
    return type ? Demangled(type->name()) : "unknown error";
  }
}

void EngineLog::WriteException(std::exception_ptr error, std::string_view where) {
  std::string text = DescribeException(error);
  if (!where.empty()) text += " in " + std::string(where);
  Write(LogKind::Exception, text);
}

int EngineLog::Subscribe(Listener listener, void* context) {
  static int last = 0;
  const std::lock_guard lock(mutex);
  Subscriptions().push_back({++last, listener, context});
  return last;
}

void EngineLog::Unsubscribe(int id) {
  const std::lock_guard lock(mutex);
  std::erase_if(Subscriptions(), [&](const Subscription& s) { return s.id == id; });
}
