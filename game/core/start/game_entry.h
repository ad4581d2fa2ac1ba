// GameEntry: starts the game and keeps all its modules.
//
//   GameEntry::GetModule<MazeModule>().IsActive()   // where the module's own header is included
//
// Each area registers its modules with GAME_MODULE; start-up steps of services that are no modules are
// registered with START_UP_STEP. What no area has registered does not exist in this run: nothing makes it and
// nothing waits for it.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/record.h"
#include "game/core/start/framework_module.h"

// Each module once it is made: for whoever may come earlier, and for tests. All others ask GameEntry::GetModule.
template <class T>
inline T* madeModule = nullptr;

struct ModuleType {
  std::string_view name;         // "GameWardrobeModule"
  FrameworkModule* (*create)();  // which sets madeModule
  void (*forget)();
  FrameworkModule* module = nullptr;
  bool wasTried = false;
};

class GameEntry {
 public:
  static bool IsModuleStarted();         // every module has been initialised
  static bool IsModulePreInitialized();  // no module is still fetching what it needs to start
  static void Quit();                    // the one way to end the game from inside

  // The module of exactly this type, made when it is first asked for.
  template <class T>
  static T& GetModule() {
    if (!madeModule<T>) GetModule(TypeName<T>());
    return *madeModule<T>;
  }
  static FrameworkModule& GetModule(std::string_view typeName);  // by its full name

  // The requests that modules wait for have begun. Each ends within 6 seconds; some seconds later the game
  // starts without the answers that are still missing.
  static void OnPreInitRequested();

  static void RunStep(std::string_view name);  // that an area has registered; else nothing happens
  static bool HasStep(std::string_view name);

  static void Forget();  // the modules of the last game in this process: they read what is no longer there

  // ---- what the engine calls
  static void Awake();  // makes the modules and lets them fetch what they need
  static void Update(float elapseSeconds, float realElapseSeconds);
  static void OnApplicationFocus(bool hasFocus);
  static void OnApplicationPause(bool isPaused);
  static void OnApplicationQuit();
  static void OnDestroy();

  // ---- registration, before main begins
  template <class T>
  static bool Register() {
    return Register({TypeName<T>(), []() -> FrameworkModule* { return madeModule<T> = new T(); },
                     [] { madeModule<T> = nullptr; }});
  }
  static bool Register(ModuleType type);
  static bool RegisterStep(std::string_view name, void (*run)());
};

// At file scope in the module's .cpp file: GAME_MODULE(MazeModule)
#define GAME_MODULE(Type)                                                          \
  [[maybe_unused]] static const bool GAME_ENTRY_NAME(registeredModule, __LINE__) = \
      GameEntry::Register<Type>();

// START_UP_STEP("GameWardrobeModule.OnModuleStart", [] { GameEntry::GetModule<GameWardrobeModule>().OnModuleStart(); })
#define START_UP_STEP(name, ...)                                                 \
  [[maybe_unused]] static const bool GAME_ENTRY_NAME(registeredStep, __LINE__) = \
      GameEntry::RegisterStep(name, __VA_ARGS__);
#define GAME_ENTRY_NAME(a, b) GAME_ENTRY_JOIN(a, b)
#define GAME_ENTRY_JOIN(a, b) a##b
