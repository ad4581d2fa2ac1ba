/*
 * Keeps what the tutorial remembers and answers from it which parts of the game may be shown. The
 * static questions fetch the record from the StorageManager's document and pass through
 * GetStageData, while the setters change only the record they are called on. Steps and stages are
 * found by linear search, and the setters keep one entry for each.
 */
#include "game/core/saving/new_ftue_save_data.h"

#include <algorithm>

#include "engine/loop/run_options.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"

bool FTUEEventSave::Knows(std::string_view stepId) const {
  return std::ranges::find(_EventDatas, stepId, &FTUEEventData::ftueStepId) != _EventDatas.end();
}

// A step that was never noted counts as not sent.
bool FTUEEventSave::IsSended(std::string_view stepId) const {
  const auto found = std::ranges::find(_EventDatas, stepId, &FTUEEventData::ftueStepId);
  return found != _EventDatas.end() && found->sended;
}

void FTUEEventSave::SetSended(const std::string& stepId) {
  const auto found = std::ranges::find(_EventDatas, stepId, &FTUEEventData::ftueStepId);
  if (found == _EventDatas.end())
    _EventDatas.push_back({stepId, true});
  else
    found->sended = true;
}

bool NewFTUESaveData::GetStageData(EFtueStageType key, bool defaultValue) const {
  // Once the tutorial is complete, the stored stages no longer matter.
  if (_ftueComplete) return defaultValue;
  const auto found = std::ranges::find(_stageSave, key, &FTUEStageSaveData::_key);
  // IsOpen passes true, so a stage without an entry stays closed during the tutorial and opens
  // after it.
  return found == _stageSave.end() ? !defaultValue : found->_open;
}

void NewFTUESaveData::SetStageSaveData(EFtueStageType key, bool open) {
  const auto found = std::ranges::find(_stageSave, key, &FTUEStageSaveData::_key);
  if (found == _stageSave.end())
    _stageSave.push_back({key, open});
  else
    found->_open = open;
}

bool NewFTUESaveData::IsDone(std::string_view guide) const {
  return std::ranges::find(_completedFtues, guide) != _completedFtues.end();
}

bool NewFTUESaveData::IsOpen(EFtueStageType key) {
  if (!Options().isGuided) return true;
  const auto& tutorial = GameEntry::GetModule<StorageManager>().StorageData().NewFtueSaveData;
  // Without a tutorial record there is nothing to wait for, so the part is open.
  return !tutorial || tutorial->GetStageData(key, true);
}

bool NewFTUESaveData::HasAccessories() {
  const auto& tutorial = GameEntry::GetModule<StorageManager>().StorageData().NewFtueSaveData;
  return IsOpen(EFtueStageType::DressUp_AccessoriesCategoryDisplay) ||
         (tutorial && tutorial->_hasAccessories);
}
