// Event<Arguments...>: any number of handlers, called in the order in which they were added.
//
//   Event<int> onCoins;
//   onCoins.Add<&Panel::Refresh>(this);                  // an operation of an object
//   onCoins.Remove<&Panel::Refresh>(this);               // the same object and operation again
//   onCoins.Add(this, [this](int n) { Show(n); });       // any callable, on behalf of an object
//   unsigned id = onCoins.Add([](int n) { ... });        // without an owner: Remove(id)
//   onCoins(5);
//
// A handler is skipped once its owner is destroyed. While an event is raised, handlers may add others
// (called from the next time on), remove any (never called again), raise it anew or destroy it.
// An exception ends the raise and reaches the raiser.
#pragma once
#include <utility>

#include "engine/base/ref.h"

class EventBase {
 public:
  struct Handler : Owned {
    void (*call)() = nullptr;  // in truth void(Handler*, Arguments...)
    void (*free)(Handler*) = nullptr;
    const void* operation = nullptr;
    const Object* owner = nullptr;
    Handler* next = nullptr;
    unsigned id = 0;
    bool IsLive() const { return !gone && !(owner && owner->IsDestroyed()); }
  };

  EventBase() = default;
  EventBase(const EventBase&) = delete;
  EventBase& operator=(const EventBase&) = delete;
  ~EventBase() { Clear(); }

  int Count() const;
  bool Remove(unsigned id);
  void RemoveAll(const Object* owner);
  void Clear();

 protected:
  struct Handlers;
  class Raise {  // keeps the handlers in place until the last raise has ended
   public:
    explicit Raise(const EventBase& event);
    ~Raise();
    Handler* Next();

   private:
    Handlers* handlers_;
    unsigned last_ = 0;
    Handler* next_ = nullptr;
  };
  unsigned Insert(Handler* handler, const Object* owner, const void* operation);
  bool RemoveOperation(const Object* owner, const void* operation);

 private:
  Handlers* handlers_ = nullptr;
};

template <auto Method>
inline char operationIdentity = 0;  // its address tells operations apart

template <class... Arguments>
class Event : public EventBase {
  template <class Callable>
  struct HandlerOf : Handler {
    Callable callable;
    explicit HandlerOf(Callable c) : callable(std::move(c)) {
      call = reinterpret_cast<void (*)()>(+[](Handler* self, Arguments... arguments) {
        static_cast<HandlerOf*>(self)->callable(static_cast<Arguments>(arguments)...);
      });
      free = [](Handler* self) { delete static_cast<HandlerOf*>(self); };
    }
  };

 public:
  using EventBase::Remove;

  template <class Callable>
  unsigned Add(Callable callable) {
    return Insert(new HandlerOf<Callable>(std::move(callable)), nullptr, nullptr);
  }
  template <class Callable>
  unsigned Add(const Object* owner, Callable callable) {
    return Insert(new HandlerOf<Callable>(std::move(callable)), owner, nullptr);
  }
  template <auto Method, class T>
  unsigned Add(T* owner) {
    auto call = [owner](Arguments... arguments) { (owner->*Method)(static_cast<Arguments>(arguments)...); };
    return Insert(new HandlerOf<decltype(call)>(call), owner, &operationIdentity<Method>);
  }
  template <auto Method, class T>
  bool Remove(T* owner) {  // the last equal one
    return RemoveOperation(owner, &operationIdentity<Method>);
  }

  void operator()(Arguments... arguments) const {
    Raise raise(*this);
    while (Handler* handler = raise.Next())
      reinterpret_cast<void (*)(Handler*, Arguments...)>(handler->call)(handler, arguments...);
  }
};
