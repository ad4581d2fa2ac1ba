/*
 * Keeps handlers under text or enumeration keys and calls them when a message is dispatched.
 * Removing only marks a handler; Tidy deletes the marked ones once no dispatch walks the list.
 * Dispatch counts itself in and out around its calls, so handlers may add, remove and dispatch in
 * turn.
 */
#include "game/core/basics/global_event.h"

#include <memory>

#include "engine/base/dict.h"
#include "engine/base/log.h"
#include "game/core/log/log_util.h"
#include "game/core/start/singleton.h"

namespace {

// One registration. It is live until it is removed or its owner is destroyed, so an owner that
// ends falls silent without a Remove.
struct Handler : Owned {
  const Object* owner;
  const void* operation;
  std::function<void(const Arguments&)> call;
  bool isUseOnce;
  bool isRemoved = false;

  Handler(const Object* owner, const void* operation, std::function<void(const Arguments&)> call,
          bool isUseOnce)
      : owner(owner), operation(operation), call(std::move(call)), isUseOnce(isUseOnce) {
    if (owner) owner->Own(*this);
  }
  bool IsLive() const { return !isRemoved && !gone && !(owner && owner->IsDestroyed()); }
  // A handler without an operation equals nothing: it is never a duplicate, and Remove can't find
  // it, only RemoveEvents.
  bool Is(const Object* other, const void* otherOperation) const {
    return IsLive() && owner == other && operation && operation == otherOperation;
  }
};
struct Handlers {
  std::vector<std::unique_ptr<Handler>> all;
  int dispatches = 0;  // that walk over them now: removed ones stay in their places until the last has ended

  void Tidy() {
    if (dispatches == 0) std::erase_if(all, [](const auto& handler) { return !handler->IsLive(); });
  }
};

struct Bus {
  Dict<std::string, Handlers> texts;
  // First by the enumeration, then by the value, so equal numbers of two enumerations don't meet.
  Dict<const void*, Dict<long long, Handlers>> enumerations;
};
Bus& TheBus() {
  static Bus* bus = nullptr;  // handlers may be told of things until the process ends
  if (!bus) {
    bus = new Bus;
    RuntimeResetter::Register("GlobalEvent", [] {
      delete bus;
      bus = nullptr;
    });
  }
  return *bus;
}

// Unlike the lookup in Add, this creates no entry for an unknown key.
Handlers* Find(const GlobalEvent::Key& key) {
  if (!key.enumeration) return TheBus().texts.Find(key.text);
  auto* values = TheBus().enumerations.Find(key.enumeration);
  return values ? values->Find(key.value) : nullptr;
}

// To be called within a catch block, where there is a current exception to describe.
void LogFailure(const GlobalEvent::Key& key) {
  if (!key.enumeration) LogUtil::LogError("eventKey : " + std::string(key.text));
  LogUtil::LogError(DescribeException(std::current_exception()));
}

}  // namespace

void GlobalEvent::Add(const Key& key, const Object* owner, const void* operation,
                      std::function<void(const Arguments&)> call, bool isUseOnce) {
  Handlers& handlers =
      key.enumeration ? TheBus().enumerations[key.enumeration][key.value] : TheBus().texts[key.text];
  handlers.Tidy();
  // Under an enumeration a persistent handler may be registered repeatedly and is then called as
  // often. Texts and use-once handlers refuse a second equal one with a warning.
  if (!key.enumeration || isUseOnce) {
    for (const auto& handler : handlers.all) {
      if (handler->isUseOnce != isUseOnce || !handler->Is(owner, operation)) continue;
      const std::string name = key.enumeration ? std::to_string(key.value) : std::string(key.text);
      return LogWarning("already existing EventType: {0} handle: {1}", name, "EventHandle");
    }
  }
  handlers.all.push_back(std::make_unique<Handler>(owner, operation, std::move(call), isUseOnce));
}

void GlobalEvent::Remove(const Key& key, const Object* owner, const void* operation) {
  Handlers* handlers = Find(key);
  if (!handlers) return;
  // One persistent and one use-once registration; the latest of several equal ones.
  bool isRemoved[2] = {};
  // Walks from the back, so of three equal persistent registrations the latest goes and two stay.
  for (auto handler = handlers->all.rbegin(); handler != handlers->all.rend(); ++handler) {
    if (isRemoved[(*handler)->isUseOnce] || !(*handler)->Is(owner, operation)) continue;
    isRemoved[(*handler)->isUseOnce] = (*handler)->isRemoved = true;
  }
  handlers->Tidy();
}

void GlobalEvent::RemoveEvents(const Key& key, const Object* owner) {
  Handlers* handlers = Find(key);
  if (!handlers) return;
  // A null owner matches the handlers that were added without one.
  for (const auto& handler : handlers->all)
    if (handler->IsLive() && handler->owner == owner) handler->isRemoved = true;
  handlers->Tidy();
}

void GlobalEvent::Dispatch(const Key& key, const Arguments& arguments) {
  Handlers* handlers = Find(key);
  if (!handlers) return;
  ++handlers->dispatches;
  // Persistent handlers go first, use-once ones after. The count is taken anew for each round, so
  // a use-once handler added during the first round is still called in the second, under an
  // enumeration too.
  for (const bool isUseOnce : {false, true}) {
    // Under a text, handlers that are added meanwhile still hear this round.
    const std::size_t countBefore = handlers->all.size();
    for (std::size_t i = 0; i < (key.enumeration ? countBefore : handlers->all.size()); ++i) {
      // The handler has its own allocation, so this pointer holds even if the call adds others and
      // the vector grows.
      Handler* handler = handlers->all[i].get();
      if (handler->isUseOnce != isUseOnce || !handler->IsLive()) continue;
      // Marked before the call, so a dispatch of the same key from within doesn't call a use-once
      // handler twice.
      handler->isRemoved = isUseOnce;
      try {
        handler->call(arguments);
      } catch (...) {
        LogFailure(key);
        // Under an enumeration, a failure ends the persistent round, but the use-once handlers
        // still get their turn. Under a text all go on.
        if (key.enumeration && !isUseOnce) break;
      }
    }
  }
  --handlers->dispatches;
  handlers->Tidy();
}
