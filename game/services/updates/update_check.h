// UpdateCheck: asks the publisher's service at every start whether this version may still be played. Nobody waits longer
// than six seconds for it: an answer that comes later counts for the next start.
#pragma once
#include <optional>
#include <string>
#include <utility>

#include "engine/base/date_time.h"
#include "engine/base/enumeration.h"
#include "engine/base/record.h"
#include "engine/base/task.h"
#include "game/core/start/singleton.h"
#include "game/core/tables/settings.h"

ENUM(UpdateRequirement, int, None = 0, Optional = 1, Mandatory = 2)

struct GameServiceSettings : GameSettingsModule<GameServiceSettings> {
  bool fuSkipPopup = false;
  std::string bundleId, store;  // of this build, as the service knows them
  RECORD_OF(SettingsModule, fuSkipPopup, bundleId, store)
};

struct ForceUpdateData {  // what came of a check; the requirements are stored as numbers
  std::string appVersion;
  int updateRequirement = 0;  // what is to be shown
  int updateType = 0;         // what the service said
  int cooldownHours = 0;      // between two friendly hints
  bool applySegmentation = false, isForceUpdateEnabled = false;
  RECORD(appVersion, updateRequirement, updateType, cooldownHours, applySegmentation, isForceUpdateEnabled)
};

class UpdateCheck : public GeneralDefaultSingleton<UpdateCheck> {
 public:
  void Start(const std::string& version);
  bool HasEnded() const { return isEnded_; }
  const std::optional<ForceUpdateData>& Data() const { return data_; }  // none when nothing was learnt
  bool TakeTurn() { return !std::exchange(isShown_, true); }  // true for the first who wants to show it

  void ReportChoice(const char* choice) const;

  // A friendly hint comes again after some hours, a command at every start.
  static UpdateRequirement DetermineUpdateType(UpdateRequirement updateType, int cooldownHours,
                                               DateTime lastShowTime, DateTime now);
  static std::string ThreeParts(
      const std::string& version);  // "1.2.3.4" is "1.2.3"; empty for what is no version

  static constexpr const char* DebugVersionKey =
      "force_update_debug_version";  // a tester's, in place of the game's

 private:
  Task<> Run(std::string version);
  Task<std::optional<ForceUpdateData>> Ask(std::string version);
  static Task<bool> IsForceUpdateEnabledRemotely();

  std::optional<ForceUpdateData> data_;
  bool isEnded_ = true, isWaiting_ = false, isShown_ = false;
  bool isAtSwitch_ = false;  // the service has answered; the remote switch that may overrule it has not
};
