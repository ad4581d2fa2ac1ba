// ConfigureManager: the configuration module for code that wants a call instead of a task. No part of the
// game needs it yet: who does registers it with GAME_MODULE.
#pragma once
#include "game/core/start/framework_module.h"
#include "game/core/tables/configuration_module.h"

class ConfigureManager : public FrameworkModule {
 public:
  int Priority() const override { return 3; }
  void InitModule() override {}

  template <class T>
  T* GetConfiguration(const std::string& configurationId) const {
    return configurationModule_.GetConfiguration<T>(configurationId);
  }
  // `endCall` gets the configuration; it isn't called when the load fails.
  template <class T>
  void LoadConfiguration(std::string configurationId, std::function<void(T&)> endCall) {
    Start(std::move(configurationId), std::move(endCall)).Forget();
  }

 private:
  template <class T>
  Task<> Start(std::string configurationId, std::function<void(T&)> endCall) {
    const AsyncResult<T*> result =
        co_await configurationModule_.LoadConfigurationAsync<T>(std::move(configurationId));
    if (result.Status == AsyncResultStatus::Succeeded) endCall(*result.Content);
  }
  ConfigurationModule configurationModule_;
};
