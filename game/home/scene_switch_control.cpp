#include "game/home/scene_switch_control.h"

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/scene/scene.h"
#include "game/core/basics/global_event.h"
#include "game/core/log/log_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/home/loading/game_loading_view.h"

// Nobody waits for ever behind the picture: whatever fails, she gets to her home.
constexpr float longestWait = 15;  // seconds for each step

static Task<> WaitFor(const char* what, std::function<bool()> isReady) {
  const double end = FrameClock::Current().realTime + longestWait;
  co_await Until([&] { return isReady() || FrameClock::Current().realTime > end; });
  if (!isReady()) LogWarning("The home opens without waiting any longer for {0}", what);
}

Task<> SceneSwitchControl::SwitchTo(std::string sceneName, std::function<bool()> isPrepared,
                                    std::function<Task<>()> onArrival) {
  const Ref<GameLoadingView> screen = GameLoadingView::Open();
  const auto isRoleReady = std::make_shared<bool>(false);
  GlobalEvent::AddEvent("RoleLoadingFinish", screen.Get(),
                        [isRoleReady](const Arguments&) { *isRoleReady = true; });

  if (!GameEntry::IsModulePreInitialized()) {
    co_await screen->Play(0.2f, 0.2f);
    co_await Until([] { return GameEntry::IsModulePreInitialized(); });  // has a limit of its own
  }
  if (isPrepared && !isPrepared()) {
    co_await screen->Play(0.5f, 0.3f);
    co_await WaitFor("the assets", isPrepared);
  }
  screen->ShowFacts();
  co_await screen->Play(Scenes::Load(std::move(sceneName)));
  co_await WaitFor("the player's character", [isRoleReady] { return *isRoleReady; });
  if (onArrival) {
    const Task<> arrival = onArrival();
    co_await arrival.Ended();
  }
  co_await EndOfFrame();
  screen->Leave();
  GlobalEvent::DispatchEvent("LoadingScreenClosed");
  GameEntry::GetModule<StorageManager>().OnLoadingEnd();
  LogUtil::LogInfo(typeid(SceneSwitchControl), "SwitchTo", "loading end");
}
