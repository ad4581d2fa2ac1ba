// UIBackService: brings the phone's back key to whoever should answer it.
//
// First come those who may switch the key off, such as a tutorial step; then the listeners, the latest first,
// until one takes the press. Every shown panel is a listener, so the key goes to the panel shown last.
#pragma once
#include <functional>
#include <vector>

#include "game/core/start/mono_singleton.h"

class IBackButtonListener {
 public:
  virtual ~IBackButtonListener() = default;
  virtual bool HandleBackButtonPress() = 0;  // true: nobody else sees the press
};

class UIBackService : public MonoDefaultSingleton<UIBackService> {
 public:
  static void AddListener(const Ref<IBackButtonListener>& listener);  // again: it moves to the front
  // Asked when no other takes the press.
  static void AddLastListener(const Ref<IBackButtonListener>& listener);
  static void RemoveListener(const Ref<IBackButtonListener>& listener);

  // AddDisable<&TutorialStep::IsRunning>(this): while it answers true, the back key does nothing.
  template <auto IsDisabled, class T>
  static void AddDisable(T* owner) {
    disableList_.push_back(
        {owner, &operationIdentity<IsDisabled>, [owner] { return (owner->*IsDisabled)(); }});
  }
  template <auto IsDisabled, class T>
  static void RemoveDisable(const T* owner) {
    RemoveDisable(owner, &operationIdentity<IsDisabled>);
  }

  static void Quit();
  COMPONENT(Component)

 protected:
  void OnSingletonCreated() override;
  void OnUpdate() override;

 private:
  struct Disable {
    Ref<Object> owner;
    const void* operation;
    std::function<bool()> isDisabled;
  };
  static void RemoveDisable(const Object* owner, const void* operation);

  std::vector<Ref<IBackButtonListener>> listeners_;  // the latest first
  static inline std::vector<Disable> disableList_;
};

// A component that answers the back key for as long as it lives.
class BackKeyBehaviour : public Component, public IBackButtonListener {
 public:
  COMPONENT(Component)

 protected:
  void OnStart() override { UIBackService::AddListener(this); }
  void OnDestroyed() override { UIBackService::RemoveListener(this); }
};
