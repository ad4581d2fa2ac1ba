// ExternalManager: all doors to services outside the game.
//
//   ExternalManager::Instance().privacy->ShowPrivacyPolicy();
#pragma once
#include <vector>

#include "game/core/start/singleton.h"
#include "game/services/external/external_module.h"

class ExternalManager : public GeneralDefaultSingleton<ExternalManager> {
 public:
  ExternalManager();

  const Ref<class PrivacyModule> privacy;
  const Ref<class SupportModule> support;
  const Ref<class RemoteConfigModule> remoteConfig;
  const Ref<class AnalyticsModule> analytics;
  const Ref<class NotificationModule> notification;

  // The stages of the start. Each runs once, after those before it; one module that fails doesn't keep the others.
  void OnStartup();
  void OnPreGameInit();
  void OnPostGameInit();

 private:
  enum class Stage { None, StartedUp, PreInitialized, PostInitialized };
  void Reach(Stage stage);

  std::vector<Ref<ExternalModule>> modules_;  // in the order in which they are called
  Stage stage_ = Stage::None;
};
