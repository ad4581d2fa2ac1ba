// What is told about rollback copies of the player's document: how often they are made and used.
#pragma once
#include <string>

#include "game/core/saving/storage_data.h"

struct StorageAnalytics {
  static void SendSaveStateChangeEvent(bool fromState, bool toState, const StorageData& currData,
                                       const std::string& backupKey);
  static void SendUseBackupDataEvent(const StorageData& currData, const StorageData& backupData,
                                     const std::string& backupKey);
};
