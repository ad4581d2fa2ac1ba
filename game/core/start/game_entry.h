// GameEntry: starts the game and keeps all its modules.
//
// This header knows the modules by name only. A file that uses one includes the module's own header too.
// Each area registers its modules and defines their accessors with GAME_MODULE; start-up steps of services
// that are no modules are registered with START_UP_STEP. What no area has registered does not exist in this
// run: nothing makes it and nothing waits for it.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/record.h"
#include "game/core/start/framework_module.h"

class GameConfigManager;
class StorageManager;
class UIManager;
class GameSoundManager;
class FTUEModule;
class GamePropManager;
class ActivityManager;
class MissionManager;
class ScoreManager;
class TimeLineManager;
class ProgressShopModule;
class StylistXpControl;
class ClientManager;
class GameEventManager;
class GameDialogModule;
class GameMultilingualModule;
class ShopModule;
class SevenDayModule;
class DailyActivityRewardsModule;
class DailyQuestModule;
class SystemNotificationModule;
class MainMenuNotification;
class InGameSpecialRewardModule;
class ContestModule;
class ChallengeManager;
class PiggyBankModule;
class RvStrategyModule;
class GameABTestModule;
class GameRemoteFetchModule;
class FashionWeekModule;
class CollectionUnlockPopModule;
class DynamicOfferModule;
class BirthstoneOfferModule;
class StarterOfferModule;
class ZurizadaModule;
class MazeModule;
class FortuneWheelModule;
class EventSelfieModule;
class GameAnalyticsModule;
class HiddenModule;
class SortingModule;
class FestivalModule;
class FantasySaleModule;
class RoomDecoModule;
class TopStylistModule;
class EngagementOfferModule;
class HairOfferModule;
class SdkEventModule;
class ZodiacModule;
class GameSegmentModule;
class ExclusiveVipModule;
class MiscModule;
class SceneManager;
class VibrationModule;
class RewardModule;
class GameWardrobeModule;

// One for each module class: how to make it, and the module once it is made.
struct ModuleType {
  std::string_view name;  // "GameWardrobeModule"
  FrameworkModule* (*create)();
  FrameworkModule* module = nullptr;
};
template <class T>
inline ModuleType moduleType{TypeName<T>(), []() -> FrameworkModule* { return new T(); }};

class GameEntry {
 public:
  static SceneManager& SceneManager();
  static GameConfigManager& ConfigManager();
  static ::StorageManager& StorageManager();
  static ::UIManager& UIManager();
  static GameSoundManager& SoundManager();
  static FTUEModule& FtueModule();
  static GamePropManager& PropManager();
  static ::ActivityManager& ActivityManager();
  static ::MissionManager& MissionManager();
  static ::ScoreManager& ScoreManager();
  static ::TimeLineManager& TimeLineManager();
  static RewardModule& RewardModule();
  static ::ProgressShopModule& ProgressShopModule();
  static ::StylistXpControl& StylistXpControl();
  static ::ClientManager& ClientManager();
  static GameWardrobeModule& WardrobeModule();
  static ::GameEventManager& GameEventManager();
  static GameDialogModule& DialogModule();
  static GameMultilingualModule& MultilingualModule();
  static ::ShopModule& ShopModule();
  static ::SevenDayModule& SevenDayModule();
  static ::DailyActivityRewardsModule& DailyActivityRewardsModule();
  static ::DailyQuestModule& DailyQuestModule();
  static SystemNotificationModule& NotificationModule();
  static MainMenuNotification& MenuNotification();
  static ::InGameSpecialRewardModule& InGameSpecialRewardModule();
  static ::ContestModule& ContestModule();
  static ::ChallengeManager& ChallengeManager();
  static ::PiggyBankModule& PiggyBankModule();
  static ::RvStrategyModule& RvStrategyModule();
  static GameABTestModule& ABTestModule();
  static GameRemoteFetchModule& RemoteFetchModule();
  static ::FashionWeekModule& FashionWeekModule();
  static ::CollectionUnlockPopModule& CollectionUnlockPopModule();
  static ::DynamicOfferModule& DynamicOfferModule();
  static ::BirthstoneOfferModule& BirthstoneOfferModule();
  static ::StarterOfferModule& StarterOfferModule();
  static ::ZurizadaModule& ZurizadaModule();
  static ::MazeModule& MazeModule();
  static ::FortuneWheelModule& FortuneWheelModule();
  static ::EventSelfieModule& EventSelfieModule();
  static GameAnalyticsModule& AnalyticsModule();
  static VibrationModule& VibrationModule();
  static ::HiddenModule& HiddenModule();
  static ::SortingModule& SortingModule();
  static ::FestivalModule& FestivalModule();
  static ::FantasySaleModule& FantasySaleModule();
  static ::RoomDecoModule& RoomDecoModule();
  static ::TopStylistModule& TopStylistModule();
  static ::EngagementOfferModule& EngagementOfferModule();
  static ::HairOfferModule& HairOfferModule();
  static ::SdkEventModule& SdkEventModule();
  static ::ZodiacModule& ZodiacModule();
  static GameSegmentModule& SegmentModule();
  static ::ExclusiveVipModule& ExclusiveVipModule();
  static ::MiscModule& MiscModule();

  static bool IsModuleStarted();         // every module has been initialised
  static bool IsModulePreInitialized();  // no module is still fetching what it needs to start
  static void Quit();                    // the one way to end the game from inside

  // The module of exactly this type, made when it is first asked for.
  template <class T>
  static T& GetModule() {
    FrameworkModule* const made = moduleType<T>.module;  // asked for all the time
    return static_cast<T&>(made ? *made : GetModule(moduleType<T>));
  }
  static FrameworkModule& GetModule(ModuleType& type);
  static FrameworkModule& GetModule(std::string_view typeName);  // a registered one, by its full name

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
  static bool Register(ModuleType& type);
  static bool RegisterStep(std::string_view name, void (*run)());

 private:
  template <class T>
  static T& Made() {  // for accessors, which are called all the time
    if (!moduleType<T>.module) ThrowMissing(TypeName<T>());
    return static_cast<T&>(*moduleType<T>.module);
  }
  [[noreturn]] static void ThrowMissing(std::string_view typeName);
};

// At file scope in the module's .cpp file, outside any namespace.
#define GAME_MODULE(Type, accessor)                                \
  class Type& GameEntry::accessor() { return Made<class Type>(); } \
  GAME_MODULE_WITHOUT_ACCESSOR(Type)
#define GAME_MODULE_WITHOUT_ACCESSOR(Type)                                         \
  [[maybe_unused]] static const bool GAME_ENTRY_NAME(registeredModule, __LINE__) = \
      GameEntry::Register(moduleType<class Type>);

// START_UP_STEP("GameWardrobeModule.OnModuleStart", [] { GameEntry::WardrobeModule().OnModuleStart(); })
#define START_UP_STEP(name, ...)                                                 \
  [[maybe_unused]] static const bool GAME_ENTRY_NAME(registeredStep, __LINE__) = \
      GameEntry::RegisterStep(name, __VA_ARGS__);
#define GAME_ENTRY_NAME(a, b) GAME_ENTRY_JOIN(a, b)
#define GAME_ENTRY_JOIN(a, b) a##b
