#include "game/core/saving/new_ftue_save_data.h"

#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"

bool NewFTUESaveData::GetStageData(EFtueStageType key, bool defaultValue) const {
  if (_ftueComplete) return defaultValue;
  for (const FTUEStageSaveData& stage : _stageSave)
    if (stage._key == key) return stage._open;
  return !defaultValue;
}

bool NewFTUESaveData::IsOpen(EFtueStageType key) {
  const auto& tutorial = GameEntry::StorageManager().StorageData().NewFtueSaveData;
  return !tutorial || tutorial->_stageSave.empty() || tutorial->GetStageData(key, true);
}
