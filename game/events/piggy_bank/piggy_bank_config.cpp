/*
 * Looks up the piggies' table rows and pictures, and opens the saved state of the current piggy
 * for reading or editing. The lookups hand out pointers and references to shared data, not copies.
 */
#include "game/events/piggy_bank/piggy_bank_config.h"

#include "engine/base/type_info.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"

REGISTER_TYPE(PiggyBankConfig)
REGISTER_TYPE(PiggyBankUIConfig)
REGISTER_TYPE(PiggyBankSettings)
REGISTER_TYPE(PiggyBankSaveData)
TABLE_HOLDER(PiggyBankConfigJson)

static const Dict<std::string, PiggyBankConfig>& Rows() {
  return StaticDataService<PiggyBankConfigJson>::Instance().GameData.piggyBankConfig;
}

const PiggyBankConfig* PiggyBankConfig::Find(std::string_view id) { return Rows().Find(id); }

// Goes through all rows, as the table is keyed by ID and not by cycle. Null when no row has this
// cycle, such as one past the end of the series.
const PiggyBankConfig* PiggyBankConfig::OfCycle(int cycle) {
  for (const auto& [id, row] : Rows())
    if (row.RewardCycle == cycle) return &row;
  return nullptr;
}

const PiggyBankUIConfig& PiggyBankSettings::PicturesOf(const PiggyBankConfig& piggy) {
  // Static, so that the reference returned for a piggy without pictures stays valid.
  static const PiggyBankUIConfig none;
  if (const PiggyBankSettings* settings = SettingsInstance())
    for (const PiggyBankUIConfig& pictures : settings->uiConfigs)
      if (pictures.configId == piggy.id) return pictures;
  return none;
}

const PiggyBankSaveData& PiggyBankSaveData::Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().piggyBankData;
}
PiggyBankSaveData& PiggyBankSaveData::Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().piggyBankData;
}

// Resets what belongs to one piggy; the completed IDs and the counters of the series stay as they
// are.
void PiggyBankSaveData::Begin(const PiggyBankConfig& piggy, DateTime start, DateTime end) {
  currPiggyId = piggy.id;
  currPiggyAmount = 0;
  currPiggyStartTicks = start.ticks;
  lastEnd = end.ticks;
  showAutoPopup = isButtonFlyPlayed = false;
}
