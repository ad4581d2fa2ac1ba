#include "game/common/home_popups.h"

#include <set>

#include "engine/base/clock.h"
#include "engine/base/dict.h"
#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/device/preferences.h"
#include "game/common/guides.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/framework_module.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/unowned.h"
#include "game/core/tables/feature_open_config.h"
#include "game/home/popups/popup_controller_config.h"
#include "game/ui/panels/ui_manager.h"

namespace {

struct PopupQueue {
  std::set<std::string, std::less<>> shown;
  int running = 0;
  int counted = 0;  // that came at the present moment
  int soldOn = 0;   // the day on which something with a price has come; 0: nothing has, since the game began
  bool isLost = false;  // her last mission
};
PopupQueue queue;

const HomePopup* Find(std::string_view name) { return Registry<HomePopup>::Find(name, &HomePopup::name); }

int Today() { return (GameGlobalUtil::Now() - DateTime()).Days(); }

const PopUpControllerConfig* RowOf(std::string_view name) {
  return StaticDataService<PopUpControllerConfigJson>::Instance().GameData.popUpControllerConfig.Find(name);
}

// Some popups rest for a day or more once they have come, however often she opens the game.
struct PopupRest {
  static std::string KeyOf(std::string_view name) { return Format("HomePopup_{0}", name); }

  static int LastDay(std::string_view name) { return Preferences::GetInt(KeyOf(name)); }
  static void SetLastDay(std::string_view name, int day) {
    const PopUpControllerConfig* row = RowOf(name);
    if (row && row->RestDays() > 0 && day != LastDay(name)) Preferences::SetInt(KeyOf(name), day);
  }
  static void End(std::string_view name) {
    if (Preferences::GetInt(KeyOf(name)) == 0) return;
    Preferences::SetInt(KeyOf(name), 0);
    Preferences::Save();
  }
  static bool IsOver(const PopUpControllerConfig& row) {
    const int days = Today() - LastDay(row.id);
    return days < 0 || days >= row.RestDays();
  }
};

class Running {  // for as long as it lives
 public:
  Running() { ++queue.running; }
  Running(const Running&) = delete;
  ~Running() { --queue.running; }
};

// A popup that fails counts as not shown, and the next one comes.
Task<PopupShowResult> ShowGuarded(HomePopup popup) {
  const std::string name(popup.name);
  PopupShowResult result = PopupShowResult::NotShow;
  const int before = PopupRest::LastDay(name);
  PopupRest::SetLastDay(name, Today());  // already now: she may leave the game while it is open
  try {
    result = co_await popup.show();
  } catch (...) {
    LogError("The home popup {0} failed: {1}", name, DescribeException(std::current_exception()));
  }
  if (result == PopupShowResult::NotShow) {
    PopupRest::SetLastDay(name, before);
    co_return result;
  }
  queue.shown.insert(name);
  if (const PopUpControllerConfig* row = RowOf(name); row && row->Sells()) HomePopups::CountSale();
  Preferences::Save();
  co_return result;
}

}  // namespace

static Unowned::Names WithoutOwner() {
  Unowned::Names names;
  for (const auto& [id, row] :
       StaticDataService<PopUpControllerConfigJson>::Instance().GameData.popUpControllerConfig)
    if (!Find(id)) names.push_back(id);
  for (const auto& [feature, row] :
       StaticDataService<FeatureOpenConfigJson>::Instance().GameData.featureOpenConfigs)
    if (!row.introduction.empty() && !Find(row.introduction)) names.push_back(row.introduction);
  return names;
}
static const bool isAsked = Registry<Unowned>::Add({"popups at home", &WithoutOwner});

// With each start of the game every popup is new again.
class MainMenuNotification : public FrameworkModule {
  void InitModule() override {
    queue = {};
    for (const auto& [id, row] :
         StaticDataService<PopUpControllerConfigJson>::Instance().GameData.popUpControllerConfig) {
      if (!row.triggerTiming.HasAny()) LogWarning("can NOT add popup config: {0}", id);
    }
  }
};
GAME_MODULE(MainMenuNotification)

bool HomePopups::IsRunning() { return queue.running > 0; }
bool HomePopups::WasShown(std::string_view name) { return queue.shown.contains(name); }
void HomePopups::SetShown(std::string_view name, bool wasShown) {
  if (wasShown)
    queue.shown.emplace(name);
  else if (const auto found = queue.shown.find(name); found != queue.shown.end())
    queue.shown.erase(found);
}

bool HomePopups::MaySell() { return !queue.isLost && queue.soldOn != Today(); }
void HomePopups::CountSale() { queue.soldOn = Today(); }
void HomePopups::BeginVisit() {
  queue.soldOn = 0;
  queue.isLost = false;
}

void HomePopups::Renew(std::string_view name) {
  SetShown(name, false);
  PopupRest::End(name);
}

Task<PopupShowResult> HomePopups::Run(TriggerTiming timing) {
  if (Guides::IsRunning() || !Home::IsIdle() ||
      !NewFTUESaveData::IsOpen(EFtueStageType::Common_EnableMenuNotification))
    co_return PopupShowResult::NotShow;
  const Running running;
  PopupShowResult result = PopupShowResult::NotShow;
  // What she wins in the morning may lift her a level: then they go on where they were.
  if (timing != TriggerTiming::GameStart) queue.counted = 0;
  if (timing == TriggerTiming::MissionComplete || timing == TriggerTiming::MissionLost)
    queue.isLost = timing == TriggerTiming::MissionLost;
  bool isAlone = false, hasOffered = false;
  for (const PopUpControllerConfig& row : PopupsOf(timing)) {
    if (isAlone && !row.alone) break;
    if ((hasOffered && row.offer) || (row.Sells() && !MaySell()) || !PopupRest::IsOver(row)) continue;
    const HomePopup* const popup = Find(row.id);
    if (!popup || (row.locationLimit >= 1 && row.locationLimit < queue.counted)) continue;
    const PopupShowResult one = co_await ShowGuarded(*popup);
    if (one == PopupShowResult::NotShow) continue;
    result = one;
    if (one == PopupShowResult::Interrupted) break;
    isAlone |= row.alone;
    hasOffered |= row.offer;
    if (row.locationLimit >= 0) ++queue.counted;
  }
  co_return result;
}

// Between two panels of a new level she is idle, too, but not for as long.
static Task<> UntilHomeRests() {
  constexpr float moment = 1;
  for (float rested = 0; rested < moment;) {
    co_await Frames(1);
    rested = Home::IsIdle() && !HomePopups::IsRunning() ? rested + FrameClock::Current().delta : 0;
  }
}

Task<PopupShowResult> HomePopups::RunOne(std::string name, SingleShowMode mode) {
  const HomePopup* const popup = Find(name);
  if (!popup || (mode == SingleShowMode::OnlyInIdle && !Home::IsIdle())) {
    LogInfo("The home popup {0} can't be shown now", name);
    co_return PopupShowResult::NotShow;
  }
  if (mode == SingleShowMode::WaitForIdle) co_await UntilHomeRests();
  const Running running;
  co_return co_await ShowGuarded(*popup);
}

Task<PopupShowResult> HomePopups::UntilClosed(std::string panel, Arguments args) {
  const Ref<UIPanel> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI(std::move(panel), std::move(args));
  if (!popup) co_return PopupShowResult::NotShow;
  co_await Until([popup] { return !popup || popup->IsDying(); });
  const bool isHome = GameStateMgr::Instance().CurState == GameStateType::Home;
  co_return isHome ? PopupShowResult::Ended : PopupShowResult::Interrupted;
}
