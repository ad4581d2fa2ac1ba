// The piggies: one row each in content/tables/piggy_bank, their pictures in the settings, and what the player's document
// remembers of the one that she fills now.
#pragma once
#include <vector>

#include "engine/base/date_time.h"
#include "game/core/tables/settings.h"
#include "game/core/tables/static_data.h"
#include "game/items/catalogue/prop_category.h"

struct PiggyBankConfig : GameStaticData {
  int RewardCycle = 0;                         // its place in the series, from 1
  PropCategory RewardId = PropCategory::None;  // what it takes its share of
  int MaxAmount = 0, MinAmount = 0;            // gems that it holds, and from which on it opens
  float Percentage = 0;                        // its share
  std::string IapID;                           // the pack of the shop that is its price
  int Duration = 0, LastChanceTime = 0;        // minutes
  RECORD_OF(GameStaticData, RewardCycle, RewardId, MaxAmount, MinAmount, Percentage, IapID, Duration,
            LastChanceTime)

  static const PiggyBankConfig* Find(std::string_view id);  // null when there is none
  static const PiggyBankConfig* OfCycle(int cycle);
};
struct PiggyBankConfigJson {
  Dict<std::string, PiggyBankConfig> piggyBankConfig;
  RECORD(piggyBankConfig)
};

struct PiggyBankUIConfig {
  std::string configId, mapBtnIconResName, popupIconResName, collectContentResName;
  RECORD(configId, mapBtnIconResName, popupIconResName, collectContentResName)
};
struct PiggyBankSettings : GameSettingsModule<PiggyBankSettings> {
  std::vector<PiggyBankUIConfig> uiConfigs;
  RECORD_OF(SettingsModule, uiConfigs)
  static const PiggyBankUIConfig& PicturesOf(const PiggyBankConfig& piggy);  // without names when it has none
  static std::string PathOf(const std::string& picture) { return "ui/piggy_bank/" + picture; }
};

struct PiggyBankSaveData {
  std::vector<std::string> completedPiggyIds;  // opened in this series
  std::string currPiggyId;
  int currPiggyAmount = 0;
  std::int64_t currPiggyStartTicks = 0;
  bool showAutoPopup = false;                // something has happened to it that its popup shows
  bool isButtonFlyPlayed = false;            // it has presented itself
  int lastIndex = 0, lastScheduleIndex = 0;  // series so far, and the latest one of the calendar
  std::int64_t lastEnd = 0;                  // of the current piggy, in ticks
  SAVED_RECORD(completedPiggyIds, currPiggyId, currPiggyAmount, currPiggyStartTicks, showAutoPopup,
               isButtonFlyPlayed, lastIndex, lastScheduleIndex, lastEnd)

  static const PiggyBankSaveData& Read();
  static PiggyBankSaveData& Edit();
  void Begin(const PiggyBankConfig& piggy, DateTime start, DateTime end);
};
