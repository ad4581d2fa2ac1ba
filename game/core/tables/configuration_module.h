// ConfigurationModule: loads records by an id from JSON files in the folder qz/configuration, and keeps them.
// Which file an id means stands in content/settings/framework/configuration_settings.json.
//
//   const AsyncResult<Season*> season = co_await module.LoadConfigurationAsync<Season>("season");
#pragma once
#include <functional>
#include <memory>

#include "engine/base/dict.h"
#include "engine/base/task.h"
#include "game/core/tables/settings.h"
#include "game/core/waiting/async_result.h"

class ConfigurationSettings : public SettingsGroup {
 public:
  static constexpr const char* RESOURCE_PATH = "framework/configuration_settings";
  static ConfigurationSettings& Instance() { return InstanceOf<ConfigurationSettings>(); }
};

struct ConfigurationInfo {
  std::string id;
  bool remote = false;
  std::string fileName;
  RECORD(id, remote, fileName)
};
struct ConfigurationInfoSettings : SettingsModuleOf<ConfigurationSettings, ConfigurationInfoSettings> {
  std::vector<ConfigurationInfo> infos;
  RECORD_OF(SettingsModule, infos)
};

enum class ConfigurationResultCode { OK, NoInfo, ParseError };

class ConfigurationModule {
 public:
  // Makes the record from its text; null when it can't be read.
  using Parser = std::function<std::shared_ptr<void>(const std::string& content)>;

  // One that was loaded before is answered at once.
  template <class T>
  Task<AsyncResult<T*>> LoadConfigurationAsync(std::string configurationId, Parser customParser = {}) {
    const AsyncResult<void*> result =
        co_await Load(std::move(configurationId), T::Info(), std::move(customParser));
    co_return AsyncResult<T*>().DoResult(result, static_cast<T*>(result.Content));
  }
  template <class T>
  T* GetConfiguration(const std::string& configurationId) const {  // null when none of this type is held
    return static_cast<T*>(Get(configurationId, T::Info()));
  }

 private:
  struct Loaded {
    const TypeInfo* type = nullptr;
    std::shared_ptr<void> record;
  };
  Task<AsyncResult<void*>> Load(std::string id, const TypeInfo& type, Parser parser);
  void* Get(const std::string& id, const TypeInfo& type) const;

  std::shared_ptr<Dict<std::string, Loaded>> loaded_ = std::make_shared<Dict<std::string, Loaded>>();
};
