/*
 * Answers whether a tutorial stage is open: the default once the tutorial is complete, else the
 * saved state, else the opposite of the default.
 */
#include "game/tutorial/new_ftue_save_data.h"

bool NewFTUESaveData::GetStageData(EFtueStageType key, bool defaultValue) const {
  if (_ftueComplete) return defaultValue;
  for (const FTUEStageSaveData& stage : _stageSave)
    if (stage._key == key) return stage._open;
  return !defaultValue;
}
