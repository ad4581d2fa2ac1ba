// GeneralDefaultSingleton: a class of which there is one object, made when it is first asked for.
//
//   class ExternalManager : public GeneralDefaultSingleton<ExternalManager> { ... };
//   ExternalManager::Instance().OnStartup();
//
// Nothing of one start of the game may survive into the next one in the same process:
// RuntimeResetter::InitOnLoad, called before the first scene, drops all singletons and clears whatever else
// was registered with it.
#pragma once
#include <string_view>

#include "engine/base/record.h"
#include "engine/base/ref.h"

class RuntimeResetter {
 public:
  static void Register(std::string_view name, void (*reset)());  // for the next InitOnLoad; once for each name
  static void InitOnLoad();
};

// Finds the one object that stands for a type: its own class, a base or an interface.
class InstanceContainer {
 public:
  template <class T>
  static T* Get() {
    return SlotOf<T>().instance.Get();
  }
  // False, with a warning, when the type already has another object.
  template <class T, class Instance>
  static bool Bind(Instance* instance) {
    if (Get<T>() && Get<T>() != instance) return RefuseBind(TypeName<T>());
    return Rebind<T>(instance);
  }
  template <class T, class Instance>
  static bool Rebind(Instance* instance) {  // takes the type away from the object that has it
    SlotOf<T>().instance = Ref<T>(instance);
    return true;
  }
  template <class T>
  static void Unbind() {
    SlotOf<T>().instance = nullptr;
  }

 private:
  friend class RuntimeResetter;
  struct Slot {
    Slot();
    virtual void Clear() = 0;
  };
  template <class T>
  struct TypedSlot : Slot {
    Ref<T> instance;
    void Clear() override { instance = nullptr; }
  };
  template <class T>
  static TypedSlot<T>& SlotOf() {
    static auto& slot = *new TypedSlot<T>;  // never deleted: others may still ask while the process ends
    return slot;
  }
  static bool RefuseBind(std::string_view typeName);
  static void Clear();
};

template <class T>
class GeneralDefaultSingleton : public Object {
 public:
  static T& Instance() {
    if (T* known = InstanceContainer::Get<T>()) return *known;
    T* made = new T();
    InstanceContainer::Bind<T>(made);
    made->OnSingletonCreated();
    return *made;
  }

 protected:
  virtual void OnSingletonCreated() {}  // once, when it can already be reached through Instance
};
