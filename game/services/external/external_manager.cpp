/*
 * Creates the modules for outside services and leads them through the stages of the start. The
 * start-up steps call the three public functions, which all end in Reach; it calls the matching
 * hook on each module and remembers the stage. The remote configuration's Setup is a step of its
 * own beside these.
 */
#include "game/services/external/external_manager.h"

#include "engine/base/log.h"
#include "game/core/start/game_entry.h"
#include "game/services/external/analytics_module.h"
#include "game/services/external/privacy_module.h"
#include "game/services/external/remote_config_module.h"
#include "game/services/external/support_module.h"
#include "game/services/notifications/notification_module.h"

START_UP_STEP("ExternalManager.OnStartup", [] { ExternalManager::Instance().OnStartup(); })
START_UP_STEP("ExternalManager.OnPreGameInit", [] { ExternalManager::Instance().OnPreGameInit(); })
START_UP_STEP("QebCore.Setup", [] { ExternalManager::Instance().remoteConfig->Setup(); })
START_UP_STEP("ExternalManager.OnPostGameInit", [] { ExternalManager::Instance().OnPostGameInit(); })

ExternalManager::ExternalManager()
    : privacy(new PrivacyModule),
      support(new SupportModule),
      remoteConfig(new RemoteConfigModule),
      analytics(new AnalyticsModule),
      notification(new NotificationModule) {
  // This order is the order of the calls within a stage; a module that needs another one's hook to
  // have run must stand after it.
  modules_ = {privacy, support, remoteConfig, analytics, notification};
}

void ExternalManager::OnStartup() { Reach(Stage::StartedUp); }
void ExternalManager::OnPreGameInit() { Reach(Stage::PreInitialized); }
void ExternalManager::OnPostGameInit() { Reach(Stage::PostInitialized); }

void ExternalManager::Reach(Stage stage) {
  static constexpr void (ExternalModule::* hooks[])() = {
      &ExternalModule::OnStartup, &ExternalModule::OnPreGameInit, &ExternalModule::OnPostGameInit};
  // Catches up on skipped stages: OnPostGameInit called first runs all three hooks in turn. A
  // stage already reached does nothing.
  while (stage_ < stage) {
    const auto hook = hooks[static_cast<int>(stage_)];
    // Raised before the hooks run, so that a hook which calls back into the manager doesn't start
    // the same stage again. The index is the stage being left: hooks[0] leads from None to
    // StartedUp.
    stage_ = static_cast<Stage>(static_cast<int>(stage_) + 1);
    for (const Ref<ExternalModule>& module : modules_)
      Guarded("ExternalManager", [&] { ((*module).*hook)(); });
  }
}
