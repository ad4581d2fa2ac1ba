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

// Each module once it is made: for whoever may come earlier, and for tests. All others ask GameEntry::GetModule.
template <class T>
inline T* madeModule = nullptr;

struct ModuleType {
  std::string_view name;         // "GameWardrobeModule"
  FrameworkModule* (*create)();  // which sets madeModule
  void (*forget)();
  FrameworkModule* module = nullptr;
};

class GameEntry {
 public:
  static ::SceneManager& SceneManager() { return GetModule<::SceneManager>(); }
  static ::GameConfigManager& ConfigManager() { return GetModule<::GameConfigManager>(); }
  static ::StorageManager& StorageManager() { return GetModule<::StorageManager>(); }
  static ::UIManager& UIManager() { return GetModule<::UIManager>(); }
  static ::GameSoundManager& SoundManager() { return GetModule<::GameSoundManager>(); }
  static ::FTUEModule& FtueModule() { return GetModule<::FTUEModule>(); }
  static ::GamePropManager& PropManager() { return GetModule<::GamePropManager>(); }
  static ::ActivityManager& ActivityManager() { return GetModule<::ActivityManager>(); }
  static ::MissionManager& MissionManager() { return GetModule<::MissionManager>(); }
  static ::ScoreManager& ScoreManager() { return GetModule<::ScoreManager>(); }
  static ::TimeLineManager& TimeLineManager() { return GetModule<::TimeLineManager>(); }
  static ::RewardModule& RewardModule() { return GetModule<::RewardModule>(); }
  static ::ProgressShopModule& ProgressShopModule() { return GetModule<::ProgressShopModule>(); }
  static ::StylistXpControl& StylistXpControl() { return GetModule<::StylistXpControl>(); }
  static ::ClientManager& ClientManager() { return GetModule<::ClientManager>(); }
  static ::GameWardrobeModule& WardrobeModule() { return GetModule<::GameWardrobeModule>(); }
  static ::GameEventManager& GameEventManager() { return GetModule<::GameEventManager>(); }
  static ::GameDialogModule& DialogModule() { return GetModule<::GameDialogModule>(); }
  static ::GameMultilingualModule& MultilingualModule() { return GetModule<::GameMultilingualModule>(); }
  static ::ShopModule& ShopModule() { return GetModule<::ShopModule>(); }
  static ::SevenDayModule& SevenDayModule() { return GetModule<::SevenDayModule>(); }
  static ::DailyActivityRewardsModule& DailyActivityRewardsModule() {
    return GetModule<::DailyActivityRewardsModule>();
  }
  static ::DailyQuestModule& DailyQuestModule() { return GetModule<::DailyQuestModule>(); }
  static ::SystemNotificationModule& NotificationModule() { return GetModule<::SystemNotificationModule>(); }
  static ::MainMenuNotification& MenuNotification() { return GetModule<::MainMenuNotification>(); }
  static ::InGameSpecialRewardModule& InGameSpecialRewardModule() {
    return GetModule<::InGameSpecialRewardModule>();
  }
  static ::ContestModule& ContestModule() { return GetModule<::ContestModule>(); }
  static ::ChallengeManager& ChallengeManager() { return GetModule<::ChallengeManager>(); }
  static ::PiggyBankModule& PiggyBankModule() { return GetModule<::PiggyBankModule>(); }
  static ::RvStrategyModule& RvStrategyModule() { return GetModule<::RvStrategyModule>(); }
  static ::GameABTestModule& ABTestModule() { return GetModule<::GameABTestModule>(); }
  static ::GameRemoteFetchModule& RemoteFetchModule() { return GetModule<::GameRemoteFetchModule>(); }
  static ::FashionWeekModule& FashionWeekModule() { return GetModule<::FashionWeekModule>(); }
  static ::CollectionUnlockPopModule& CollectionUnlockPopModule() {
    return GetModule<::CollectionUnlockPopModule>();
  }
  static ::DynamicOfferModule& DynamicOfferModule() { return GetModule<::DynamicOfferModule>(); }
  static ::BirthstoneOfferModule& BirthstoneOfferModule() { return GetModule<::BirthstoneOfferModule>(); }
  static ::StarterOfferModule& StarterOfferModule() { return GetModule<::StarterOfferModule>(); }
  static ::ZurizadaModule& ZurizadaModule() { return GetModule<::ZurizadaModule>(); }
  static ::MazeModule& MazeModule() { return GetModule<::MazeModule>(); }
  static ::FortuneWheelModule& FortuneWheelModule() { return GetModule<::FortuneWheelModule>(); }
  static ::EventSelfieModule& EventSelfieModule() { return GetModule<::EventSelfieModule>(); }
  static ::GameAnalyticsModule& AnalyticsModule() { return GetModule<::GameAnalyticsModule>(); }
  static ::VibrationModule& VibrationModule() { return GetModule<::VibrationModule>(); }
  static ::HiddenModule& HiddenModule() { return GetModule<::HiddenModule>(); }
  static ::SortingModule& SortingModule() { return GetModule<::SortingModule>(); }
  static ::FestivalModule& FestivalModule() { return GetModule<::FestivalModule>(); }
  static ::FantasySaleModule& FantasySaleModule() { return GetModule<::FantasySaleModule>(); }
  static ::RoomDecoModule& RoomDecoModule() { return GetModule<::RoomDecoModule>(); }
  static ::TopStylistModule& TopStylistModule() { return GetModule<::TopStylistModule>(); }
  static ::EngagementOfferModule& EngagementOfferModule() { return GetModule<::EngagementOfferModule>(); }
  static ::HairOfferModule& HairOfferModule() { return GetModule<::HairOfferModule>(); }
  static ::SdkEventModule& SdkEventModule() { return GetModule<::SdkEventModule>(); }
  static ::ZodiacModule& ZodiacModule() { return GetModule<::ZodiacModule>(); }
  static ::GameSegmentModule& SegmentModule() { return GetModule<::GameSegmentModule>(); }
  static ::ExclusiveVipModule& ExclusiveVipModule() { return GetModule<::ExclusiveVipModule>(); }
  static ::MiscModule& MiscModule() { return GetModule<::MiscModule>(); }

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
#define GAME_MODULE(Type, ...)                                                     \
  [[maybe_unused]] static const bool GAME_ENTRY_NAME(registeredModule, __LINE__) = \
      GameEntry::Register<Type>();
#define GAME_MODULE_WITHOUT_ACCESSOR(Type) GAME_MODULE(Type)

// START_UP_STEP("GameWardrobeModule.OnModuleStart", [] { GameEntry::GetModule<GameWardrobeModule>().OnModuleStart(); })
#define START_UP_STEP(name, ...)                                                 \
  [[maybe_unused]] static const bool GAME_ENTRY_NAME(registeredStep, __LINE__) = \
      GameEntry::RegisterStep(name, __VA_ARGS__);
#define GAME_ENTRY_NAME(a, b) GAME_ENTRY_JOIN(a, b)
#define GAME_ENTRY_JOIN(a, b) a##b
