// GameRemoteFetchModule: lets the publisher mend the game's tables without a new build. The service's patch holds for one
// version; it stays on the device, so that a start without a network has it too, and changes each table as it loads.
#pragma once
#include <string>

#include "engine/base/enumeration.h"
#include "engine/base/json.h"
#include "engine/base/task.h"
#include "game/core/start/framework_module.h"

ENUM(FetchStatus, int, None = 0, Fetched = 1, Cached = 2)  // None: this run's answer hasn't come yet

class GameRemoteFetchModule : public FrameworkModule, public IPreInitFrameworkModule {
 public:
  static constexpr const char *SAVE_KEY = "qz_remote_update_save_data",
                              *SAVE_KEY_GAME_CONFIG = "SaveKey_GameRemoteValue",
                              *SAVE_KEY_DISABLED = "SAVEKEY_RemoteCofnig_Enable";

  int Priority() const override { return -1; }
  bool IsPreInitialized() const override { return !isFetching_; }
  void PreInit() override;
  void InitModule() override {}
  Task<> FetchDataAsync(float timeout);

 private:
  void Take(FetchStatus status, const std::string& patch, const std::string& gameConfig);
  std::string Read(const std::string& patch);  // says why it can't be taken
  static std::string Update(std::string_view tableName, const std::string& text);

  JsonValue tables_, gameConfig_;  // patches by table
  bool isFetching_ = false;
};
