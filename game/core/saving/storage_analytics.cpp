/*
 * Builds and logs the two events about rollback copies. Both start from StepParameters and add the
 * player's level and experience under a prefix, which lets one event carry the figures of two
 * documents side by side.
 */
#include "game/core/saving/storage_analytics.h"

#include "game/core/analytics/game_analytics.h"

static GameAnalytics::Parameters StepParameters(const std::string& backupKey) {
  GameAnalytics::Parameters parameters;
  // Without a key the parameter is left out instead of being sent empty.
  if (!backupKey.empty()) parameters["step_key"] = backupKey;
  return parameters;
}

static void AddProgress(GameAnalytics::Parameters& parameters, const std::string& prefix,
                        const StorageData& document) {
  const StylistProgress progress(document);
  // The prefix "current" gives current_level and current_xp.
  parameters[prefix + "_level"] = progress.level;
  parameters[prefix + "_xp"] = progress.xp;
}

void StorageAnalytics::SendSaveStateChangeEvent(bool fromState, bool toState, const StorageData& currData,
                                                const std::string& backupKey) {
  GameAnalytics::Parameters parameters = StepParameters(backupKey);
  // The states are sent as numbers, 0 or 1.
  parameters["from_state"] = int(fromState);
  parameters["to_state"] = int(toState);
  AddProgress(parameters, "current", currData);
  GameAnalytics::LogEvent("storage_save_state_change", parameters);
}

void StorageAnalytics::SendUseBackupDataEvent(const StorageData& currData, const StorageData& backupData,
                                              const std::string& backupKey) {
  GameAnalytics::Parameters parameters = StepParameters(backupKey);
  AddProgress(parameters, "current", currData);
  AddProgress(parameters, "backup", backupData);
  GameAnalytics::LogEvent("storage_use_backup", parameters);
}
