/*
 * Turns points into wardrobe levels. AddExp edits the stored record, looks up each level through
 * Config, and generates and grants the rewards of the filled levels together after the loop.
 */
#include "game/common/wardrobe/wardrobe_level.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/wardrobe_save_data.h"

REGISTER_TYPE(LevelExpConfig)
TABLE_HOLDER(WardrobeLevelJson)

static const WardrobeSaveData& Record() {
  return *GameEntry::GetModule<StorageManager>().StorageData().wardrobe;
}

// A level without a row of its own takes a default by parity: level 7 reads "default_1", level 8
// "default_2".
const LevelExpConfig* WardrobeLevel::Config(int level) {
  const auto& rows = StaticDataService<WardrobeLevelJson>::Instance().GameData.wardrobeExpConfig;
  if (const LevelExpConfig* own = rows.Find(std::to_string(level))) return own;
  return rows.Find(level % 2 ? "default_1" : "default_2");
}

int WardrobeLevel::Current() { return Record().wardrobeLevel; }
int WardrobeLevel::Exp() { return Record().wardrobeExp; }

WardrobeGain WardrobeLevel::AddExp(int exp) {
  WardrobeSaveData& wardrobe = *GameEntry::GetModule<StorageManager>().Edit().wardrobe;
  WardrobeGain gain{.exp = exp, .startLevel = wardrobe.wardrobeLevel, .startExp = wardrobe.wardrobeExp};
  wardrobe.wardrobeExp += exp;
  wardrobe.wardrobeAllExp += exp;
  std::vector<RewardConfig> rewards;
  // One gain can fill several levels. With needs of 100 and 120, 250 points from zero leave 30
  // points two levels higher.
  while (const LevelExpConfig* level = Config(wardrobe.wardrobeLevel)) {
    // Without this stop the loop wouldn't end, as subtracting zero never brings the points below
    // the need.
    if (level->needExp <= 0) {
      LogError("Level {0} of the wardrobe needs no points; it goes no further", wardrobe.wardrobeLevel);
      break;
    }
    if (wardrobe.wardrobeExp < level->needExp) break;
    wardrobe.wardrobeExp -= level->needExp;
    ++wardrobe.wardrobeLevel;
    // The present belongs to the level just left, not to the one reached.
    if (level->reward.IsValid()) rewards.push_back(level->reward);
  }
  gain.endLevel = wardrobe.wardrobeLevel;
  gain.endExp = wardrobe.wardrobeExp;
  gain.rewards = GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::MissionReward, rewards);
  GameEntry::GetModule<RewardModule>().DoReward(gain.rewards);
  return gain;
}
