/*
 * Keeps the keys she has read in the save, and beside them a list in memory of those the current
 * guide has met, so that Forget removes just these.
 */
#include "game/tutorial/read_words.h"

#include <algorithm>

#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"

bool ReadWords::Has(const std::string& key) {
  const auto& read = GameEntry::GetModule<StorageManager>().StorageData().NewFtueSaveData->_readWords;
  if (std::ranges::find(read, key) == read.end()) return false;
  // A key found in the save is noted too: after a restart the list is empty, and Forget would
  // otherwise leave it behind.
  ofThisGuide_.push_back(key);
  return true;
}

void ReadWords::Add(const std::string& key) {
  ofThisGuide_.push_back(key);
  GameEntry::GetModule<StorageManager>().Edit().NewFtueSaveData->_readWords.push_back(key);
}

void ReadWords::Forget() {
  if (ofThisGuide_.empty()) return;
  std::erase_if(
      GameEntry::GetModule<StorageManager>().Edit().NewFtueSaveData->_readWords,
      [&](const std::string& key) { return std::ranges::find(ofThisGuide_, key) != ofThisGuide_.end(); });
  ofThisGuide_.clear();
}
