/*
 * Makes the registered modules in a fixed order, runs named steps between the passes over them and
 * hands the engine's calls on once the game has started. Awake makes, sorts and pre-initialises
 * the modules; Update then asks whether they are ready, or the time limit is over, and calls
 * Start. The phase decides what gets through: outside Started no engine call reaches a module. The
 * tables of types and steps are filled before main and outlive a restart, while Awake resets
 * modules, flags and counters.
 */
#include "game/core/start/game_entry.h"

#include <algorithm>
#include <vector>

#include "engine/base/background.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/disk_writer.h"
#include "engine/device/window.h"
#include "engine/loop/application.h"
#include "engine/loop/run_options.h"
#include "game/core/log/debugger_debug_settings.h"
#include "game/core/start/module_list.h"
#include "game/core/start/unowned.h"

namespace {

// clang-format off
// Modules by their class, other steps by the name that their area gave them.
constexpr std::string_view foundation[] = {  // there is no game without one of these
    "SceneManager", "GameConfigManager", "StorageManager", "UIManager", "ProcedureManager", "GameSoundManager"};
constexpr std::string_view features[] = {  // all others follow by their names
    "FTUEModule", "GameDebugModule", "GamePropManager", "ActivityManager", "MissionManager", "ScoreManager",
    "RewardModule", "ProgressShopModule", "StylistXpControl", "ClientManager",
    "GameWardrobeModule", "GameEventManager", "GameDialogModule", "GameMultilingualModule", "ShopModule",
    "SevenDayModule", "DailyActivityRewardsModule", "DailyQuestModule", "SystemNotificationModule",
    "MainMenuNotification", "InGameSpecialRewardModule", "ContestModule", "ChallengeManager",
    "PiggyBankModule", "RvStrategyModule", "GameABTestModule", "GameRemoteFetchModule", "FashionWeekModule",
    "CollectionUnlockPopModule", "DynamicOfferModule", "BirthstoneOfferModule", "StarterOfferModule",
    "ZurizadaModule", "MazeModule", "FortuneWheelModule", "EventSelfieModule", "GameAnalyticsModule",
    "VibrationModule", "HiddenModule", "SortingModule", "FestivalModule", "FantasySaleModule",
    "RoomDecoModule", "TopStylistModule", "EngagementOfferModule", "HairOfferModule", "SdkEventModule",
    "ZodiacModule", "GameSegmentModule", "ExclusiveVipModule", "MiscModule", "GetTheLookModule"};
// clang-format on
constexpr std::string_view beforePreInit[] = {"ExternalManager.OnStartup"};
constexpr std::string_view afterPreInit[] = {"ExternalManager.OnPreGameInit", "QebCore.Setup",
                                             "ExternalManager.OnPostGameInit",
                                             "GameServiceManager.OnPostInit"};
constexpr std::string_view onModuleStart[] = {"GameWardrobeModule.OnModuleStart",
                                              "MenuMapBtnConfig.AddMapButtonDebug"};

// Requests give up after 6 seconds. The rest is for slow phones.
constexpr float preInitLimit = 10;

// Their moments come later, or never.
constexpr std::string_view later[] = {"GameErrorLogTool.InitTool", "AnalyticsSession.SendSessionEnded"};

struct Step {
  std::string_view name;
  void (*run)();
  bool hasRun = false;
};
// A static inside the function exists from the first call on. Registrations run while the statics
// of other files are being set up, in no fixed order between files, so a plain global vector might
// not be built yet.
std::vector<ModuleType>& ModuleTypes() {
  static std::vector<ModuleType> types;
  return types;
}
std::vector<Step>& Steps() {
  static std::vector<Step> steps;
  return steps;
}

enum class Phase { Asleep, Waiting, Started, Failed };
Phase phase = Phase::Asleep;
ModuleList modules;
bool isLimited = false, isLimitOver = false;
float waited = 0;
int pauses = 0;

// Without a colon rfind gives npos, and npos + 1 wraps to 0, so the whole name comes back:
// "a::MazeModule" and "MazeModule" both give "MazeModule".
std::string_view ShortName(std::string_view name) { return name.substr(name.rfind(':') + 1); }

template <std::size_t Count>
void RunSteps(const std::string_view (&names)[Count]) {
  for (const std::string_view name : names) GameEntry::RunStep(name);
}

// Before the start no module hears of anything.
template <class... Values>
void ForEachModule(std::string_view step, void (FrameworkModule::*call)(Values...), Values... values) {
  if (phase != Phase::Started) return;
  modules.ForEach(step, [&](FrameworkModule& module) { (module.*call)(values...); });
}

// Going on would show an empty game, or write an empty document over the player's.
void GiveUp() {
  // Set first: should the engine still call Update before the program ends, neither the waiting
  // nor the modules go on.
  phase = Phase::Failed;
  constexpr const char* text = "A part that everything needs has failed. Nothing was changed or lost.";
  LogError("The game can't start. {0}", text);
  Window::ShowError("The game can't start", text);
  Application::Quit(1);
}

FrameworkModule& Made(ModuleType& type) {
  if (!type.module) {
    // Set before the constructor runs: if that throws, module stays null, but the last loop of
    // Awake won't try this type again. A module that the constructor asks for is added to the list
    // before this one.
    type.wasTried = true;
    modules.Add(type.module = type.create());
  }
  return *type.module;
}

// Makes what stands in the order under this name. False when its constructor fails; then there is no such module.
bool Make(std::string_view name) {
  // Stays true when no module has this name, so a part that isn't registered doesn't stop the
  // start. How the step of that name ends isn't counted either.
  bool isMade = true;
  for (ModuleType& type : ModuleTypes())
    if (ShortName(type.name) == name) isMade &= Guarded(type.name, [&] { Made(type); });
  GameEntry::RunStep(name);
  return isMade;
}

void Start() {
  if (!modules.Start()) return GiveUp();
  RunSteps(onModuleStart);
  phase = Phase::Started;
  // SettingsUtil.InitSettings stands in none of the orders above and yet needs no exception:
  // ProcedureManager runs it within modules.Start, which marks it as run.
  for (const Step& step : Steps())
    if (!step.hasRun && std::ranges::find(later, step.name) == std::end(later))
      LogWarning("The step {0} has no place in the start.", step.name);
}

}  // namespace

static Unowned::Names WithoutOwner() {
  Unowned::Names names;
  const auto add = [&](const auto& order) {
    for (const std::string_view name : order)
      if (!GameEntry::HasStep(name) && std::ranges::none_of(ModuleTypes(), [&](const ModuleType& type) {
            return ShortName(type.name) == name;
          }))
        names.emplace_back(name);
  };
  add(foundation);
  add(features);
  add(beforePreInit);
  add(afterPreInit);
  add(onModuleStart);
  add(later);
  return names;
}
// Hands over the function and not its result, because registrations in other files may still
// follow this one.
static const bool isAsked = Registry<Unowned>::Add({"modules and steps of the start", &WithoutOwner});

void GameEntry::Forget() {
  // Comes first, because Shutdown goes through the list that is emptied below. The types stay
  // registered, as their registration runs only once, before main.
  OnDestroy();
  for (ModuleType& type : ModuleTypes()) {
    type.module = nullptr;
    type.wasTried = false;
    type.forget();
  }
  modules = {};
}

void GameEntry::Awake() {
  Forget();
  isLimited = isLimitOver = false;
  waited = 0;
  pauses = 0;
  // An hour of game time passes faster than the disk can follow.
  DiskWriter::SetImmediate(Options().isHeadless);
  SetBackgroundImmediate(Options().isHeadless);
  if (!Options().isDevelopment) DebuggerDebugSettings::InitEngineLogType();
  for (const std::string_view name : foundation)
    if (!Make(name)) return GiveUp();
  for (const std::string_view name : features) Make(name);
  // Then all whose turn makes no difference, always in the same order.
  std::ranges::sort(ModuleTypes(), {}, &ModuleType::name);
  for (ModuleType& type : ModuleTypes())
    if (!type.wasTried) Guarded(type.name, [&] { Made(type); });
  // Has to precede the first pass. Among equal priorities the order of making still counts; a
  // module made after this goes to the end of the list.
  modules.Sort();
  RunSteps(beforePreInit);
  modules.PreInit();
  RunSteps(afterPreInit);
  phase = Phase::Waiting;
}

void GameEntry::Update(float elapseSeconds, float realElapseSeconds) {
  if (phase == Phase::Waiting) {
    // Counts real time, so a slowed or halted game clock doesn't stretch the wait. Before
    // OnPreInitRequested nothing is counted.
    if (isLimited) waited += realElapseSeconds;
    if (!isLimitOver && waited > preInitLimit) {
      isLimitOver = true;
      LogWarning("The game starts without the answers for {0}.", modules.Unready());
    }
    // Past the limit IsModulePreInitialized is true as well, so the start follows in the same
    // call, and with it the modules' first Update below.
    if (IsModulePreInitialized()) Start();
  }
  ForEachModule("Update", &FrameworkModule::Update, elapseSeconds, realElapseSeconds);
}

void GameEntry::OnApplicationFocus(bool hasFocus) {
  ForEachModule("OnApplicationFocus", &FrameworkModule::OnApplicationFocus, hasFocus);
}

// An advertisement pauses the game too, and she may leave the game during one: modules hear of one pause.
void GameEntry::OnApplicationPause(bool isPaused) {
  // An advertisement takes pauses from 0 to 1 and the modules hear of it. Leaving the game makes
  // it 2 and coming back makes it 1, both in silence; the end of the advertisement makes it 0 and
  // they hear of that. A resume without a pause stays at 0 and tells them nothing.
  const bool wasPaused = pauses > 0;
  pauses = std::max(0, pauses + (isPaused ? 1 : -1));
  if (wasPaused != (pauses > 0))
    ForEachModule("OnApplicationPause", &FrameworkModule::OnApplicationPause, isPaused);
  if (!isPaused) return;
  // A phone may end a paused game at any moment: what the modules have just changed is written now.
  Update(0, 0);
  DiskWriter::Wait();
}

void GameEntry::OnApplicationQuit() {
  ForEachModule("OnApplicationQuit", &FrameworkModule::OnApplicationQuit);
  DiskWriter::Wait();
}

void GameEntry::OnDestroy() {
  // Needs the phase to be Started still, or ForEachModule would skip it. A second call, such as
  // the one from Forget, therefore shuts nothing down twice.
  ForEachModule("Shutdown", &FrameworkModule::Shutdown);
  phase = Phase::Asleep;
  DiskWriter::Wait();
}

bool GameEntry::IsModuleStarted() { return phase == Phase::Started; }

// With an empty list the answer is true too, so it doesn't tell whether Awake has run.
bool GameEntry::IsModulePreInitialized() { return isLimitOver || modules.IsPreInitialized(); }

// Counts only once Awake has reset the flag. Calling it again doesn't set the clock back.
void GameEntry::OnPreInitRequested() { isLimited = true; }

bool GameEntry::HasStep(std::string_view name) {
  return std::ranges::find(Steps(), name, &Step::name) != Steps().end();
}

void GameEntry::RunStep(std::string_view name) {
  // Runs all steps of this name in the order of their registration, again on each call. A step
  // must not register another: a growing vector would invalidate this loop.
  for (Step& step : Steps())
    if (step.name == name) {
      step.hasRun = true;
      Guarded(name, step.run);
    }
}

void GameEntry::Quit() {
  RunStep("AnalyticsSession.SendSessionEnded");
  Application::Quit();
}

FrameworkModule& GameEntry::GetModule(std::string_view typeName) {
  for (ModuleType& type : ModuleTypes())
    if (type.name == typeName) return Made(type);
  throw std::runtime_error(Format("Can not find Game Framework module type '{0}'.", typeName));
}

bool GameEntry::Register(ModuleType type) {
  ModuleTypes().push_back(type);
  return true;
}

bool GameEntry::RegisterStep(std::string_view name, void (*run)()) {
  Steps().push_back({name, run});
  return true;
}
