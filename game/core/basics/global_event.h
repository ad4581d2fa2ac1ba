// GlobalEvent: the message bus, for notices between parts of the game that do not know each other. A key is a
// text or a value of any enumeration.
//
//   GlobalEvent::AddEvent<&MenuView::OnAddedCloth>("AddedCloth", this);
//   GlobalEvent::RemoveEvent<&MenuView::OnAddedCloth>("AddedCloth", this);
//   GlobalEvent::DispatchEvent("AddedCloth", itemId);
//   GlobalEvent::AddEvent(GameStateEvent::CHANGE_STATE, this, [this](const Arguments& states) { ... });
//
// Handlers run at once, in the order of registration. Under a text a handler is registered once at most, and
// one that fails does not stop the others; under an enumeration value it may be registered several times, and
// a failure ends the round. Handlers of destroyed owners are skipped.
#pragma once
#include <functional>
#include <string_view>
#include <type_traits>

#include "engine/base/event.h"
#include "game/core/basics/arguments.h"

class GlobalEvent {
 public:
  struct Key {
    std::string_view text;
    const void* enumeration = nullptr;  // tells enumerations apart
    long long value = 0;
    Key(std::string_view text) : text(text) {}
    Key(const char* text) : text(text) {}
    Key(const std::string& text) : text(text) {}
    template <class E>
      requires std::is_enum_v<E>
    Key(E value) : enumeration(&enumerationIdentity<E>), value(static_cast<long long>(value)) {}
  };

  // An operation of the owner, with or without the arguments.
  template <auto Method, class T>
  static void AddEvent(const Key& key, T* owner, bool isUseOnce = false) {
    Add(
        key, owner, &operationIdentity<Method>,
        [owner](const Arguments& arguments) {
          if constexpr (requires { (owner->*Method)(arguments); })
            (owner->*Method)(arguments);
          else
            (owner->*Method)();
        },
        isUseOnce);
  }
  template <auto Method, class T>
  static void RemoveEvent(const Key& key, T* owner) {
    Remove(key, owner, &operationIdentity<Method>);
  }
  // A function that belongs to no object.
  template <auto Function>
  static void AddEvent(const Key& key, bool isUseOnce = false) {
    Add(key, nullptr, &operationIdentity<Function>, Function, isUseOnce);
  }
  template <auto Function>
  static void RemoveEvent(const Key& key) {
    Remove(key, nullptr, &operationIdentity<Function>);
  }
  // Any callable, on behalf of an owner; it ends with its owner or by RemoveEvents.
  static void AddEvent(const Key& key, const Object* owner, std::function<void(const Arguments&)> call,
                       bool isUseOnce = false) {
    Add(key, owner, nullptr, std::move(call), isUseOnce);
  }
  static void RemoveEvents(const Key& key, const Object* owner);

  template <class... Values>
  static void DispatchEvent(const Key& key, Values&&... values) {
    Dispatch(key, Arguments(std::forward<Values>(values)...));
  }

 private:
  template <class E>
  static inline char enumerationIdentity = 0;

  static void Add(const Key& key, const Object* owner, const void* operation,
                  std::function<void(const Arguments&)> call, bool isUseOnce);
  static void Remove(const Key& key, const Object* owner, const void* operation);
  static void Dispatch(const Key& key, const Arguments& arguments);
};
