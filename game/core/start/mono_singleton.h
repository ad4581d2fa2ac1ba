// MonoDefaultSingleton: a component of which there is one, for services that need the frame loop.
//
//   class BackService : public MonoDefaultSingleton<BackService> { COMPONENT(Component) ... };
//   BackService::Instance()->Add(panel);
//
// The first one that comes to life in a scene is the instance; when there is none, Instance makes one on an
// object of its own. A class with a static SingletonResourcePath is first looked for in that template and in
// the scenes. A global one survives scene changes. Once destroyed, none is made in its place: Instance
// answers null until another comes to life or, for one that belongs to a scene, until that scene is gone.
#pragma once
#include <string>

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "game/core/start/singleton.h"

template <class T>
class MonoDefaultSingleton : public Component {
 public:
  static T* Instance() {
    if (T* known = InstanceContainer::Get<T>()) return known;
    if (ended_.isGlobal || ended_.scene) {
      const ExpectedLog expected;
      LogWarning("{0}->{1}: on destroying", TypeName<T>(), "Instance");
      return nullptr;
    }
    return Provide();
  }

 protected:
  virtual bool IsGlobal() const { return true; }
  virtual bool DestroySceneObjectIfDuplicate() const { return true; }  // else only the second component goes

  virtual void OnSingletonCreated() {}  // once, when it can already be reached through Instance
  virtual void OnSingletonAwake() {}
  virtual void OnSingletonDestroy() {}
  virtual void OnSingletonQuit() {}

  void OnCreated() final {
    const T* instance = InstanceContainer::Get<T>();
    if (instance && instance != this) return DestroyDuplicate(*instance);
    InstanceContainer::Bind<T>(static_cast<T*>(this));
    RuntimeResetter::Register(TypeName<T>(), [] { ended_ = {}; });
    ended_ = {};
    scene_ = Scenes::Active();
    if (IsGlobal()) Owner()->Root()->SurviveSceneChanges();
    OnSingletonCreated();
    OnSingletonAwake();
  }
  void OnDestroyed() final {
    if (InstanceContainer::Get<T>() != this) return;
    OnSingletonDestroy();
    InstanceContainer::Unbind<T>();
    ended_ = {IsGlobal(), IsGlobal() ? nullptr : scene_};
  }
  void OnQuit() final {
    if (InstanceContainer::Get<T>() == this) OnSingletonQuit();
  }

 private:
  struct Ended {  // what the last instance leaves behind
    bool isGlobal = false;
    Ref<Scene> scene;
  };

  static T* Provide() {
    if constexpr (requires { T::SingletonResourcePath; }) {
      if (const Ref<T> made = Instantiate<T>(T::SingletonResourcePath, nullptr)) return made.Get();
      const ExpectedLog expected;
      LogWarning("{0}->ProvideSingleton: can NOT load from resource path {1}, provide default.",
                 TypeName<T>(), T::SingletonResourcePath);
      if (T* found = Scenes::FindComponent<T>(true)) return found;
      LogWarning("{0}->ProvideSingleton: can NOT find in scene, provide default.", TypeName<T>());
    }
    const std::string_view name = TypeName<T>();
    return SceneObject::Create("_Singleton_" + std::string(name.substr(name.rfind(':') + 1)))
        ->template Add<T>();
  }

  void DestroyDuplicate(const T& instance) {
    LogWarning("{0}->DestroyDuplicate: destroy self [{1}] because instance [{2}] ALREADY exists.",
               TypeName<T>(), Owner()->name, instance.Owner()->name);
    if (DestroySceneObjectIfDuplicate())
      Owner()->Destroy();
    else
      Destroy();
  }

  static inline Ended ended_;
  Ref<Scene> scene_;  // that was active when it came to life
};
