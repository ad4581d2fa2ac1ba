// Guides, levels and what they brought: in an older game she has long learnt to play, and other presents came with her levels.
#include <algorithm>

#include "game/common/features.h"
#include "game/common/level/stylist_xp_config.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/storage_fixes.h"
#include "game/events/challenge/challenge_save_data.h"
#include "game/events/first_week/first_week.h"
#include "game/events/trail/progress_shop_module.h"
#include "game/items/inventory/goods_fixes.h"
#include "game/missions/mission_manager.h"
#include "game/tutorial/guide_list.h"

static void SkipGuides(NewFTUESaveData& guides) {
  for (const GuideEntry& guide : GuideEntry::All())
    if (!guides.IsDone(guide.key)) guides._completedFtues.emplace_back(guide.key);
  for (const EFtueStageType stage : AllOf<EFtueStageType>()) guides.SetStageSaveData(stage, true);
  guides._ftueComplete = guides._isSkip = true;
  guides._ftueStepKey = "FTUEComplete";
}

// Whatever lasts of a level's reward, if she lacks it.
static void GiveRewardsOfLevels(StorageData& document) {
  const auto& trails = StaticDataService<ProgressShopJson>::Instance().GameData.shopProgressConfig;
  for (int level = 2; level <= document.stylistXpData->_level; ++level) {
    const RewardConfig* reward = StylistLevels::RewardOf(level);
    if (!reward) continue;
    GoodsFixes::AddCollection(document, reward->rewardId);
    GoodsFixes::AddPiece(document, reward->rewardId, PropSource::MissionReward);
    if (trails.Find(reward->rewardId) && !GoodsFixes::Owns(document, reward->rewardId))
      document.propData->AddItem(reward->rewardId, 1);
  }
}

STORAGE_FIX(FixSprint10, [](StorageData& document) {
  SkipGuides(*document.NewFtueSaveData);
  constexpr std::string_view before = "Booster_Earring", now = "Booster_Earrings";
  if (const int count = document.propData->GetItemCount(before); count > 0) {
    document.propData->AddItem(now, count);
    document.propData->RemoveItem(before);
  }
  // Boxes with a surprise can be opened once more: nobody remembers what was in them.
  std::erase_if(document.stylistXpData->_levelDataList, [](const StylistLevelData& level) {
    const RewardConfig* reward = StylistLevels::RewardOf(level.level);
    return reward && (reward->rewardId == "Mystery_Item" || reward->rewardId == "MysteryBooster");
  });
  GiveRewardsOfLevels(document);
  return true;
})

STORAGE_FIX(FixStylistXP, [](StorageData& document) {
  GiveRewardsOfLevels(document);
  return true;
})

// A state of missions that is gone, and a first week that she has behind her.
STORAGE_FIX(FixSprint11, [](StorageData& document) {
  constexpr auto gone = MissionState(3);
  for (ClientDBData& mission : document.missionData->clientMissiomList)
    for (MissionState* state : {&mission.MissionState, &mission.CurrentMissionState})
      if (*state == gone) *state = MissionState::Incomplete;
  const int openLevel = Features::OpenLevel(FeatureID::SevenDay);
  if (document.stylistXpData->_level < openLevel) return true;
  document.sevenDayData->disable = true;
  auto& levels = document.stylistXpData->_levelDataList;
  if (std::ranges::find(levels, openLevel, &StylistLevelData::level) == levels.end())
    levels.push_back({.level = openLevel, .rewardClaimed = true});
  return true;
})

// Levels take other points by now: she keeps hers, or rises. The Look of the Day had no end.
STORAGE_FIX(FixSprint24, [](StorageData& document) {
  StylistXpSaveData& stylist = *document.stylistXpData;
  const int level = StylistLevels::LevelAt(stylist._xp);
  if (level < stylist._level) stylist._xp = StylistLevels::XpOf(stylist._level);
  stylist._level = std::max(stylist._level, level);
  stylist._menuXp = stylist._displayXp = stylist._xp;
  stylist._menuLevel = stylist._displayLevel = stylist._level;
  if (auto& day = document.challengeSaveData->stateData; day && day->endTime == 0) {
    day->startTime = GameGlobalUtil::Now().ticks;
    day->endTime = GameGlobalUtil::Now().AddDays(1).ticks;
  }
  if (GoodsFixes::Owns(document, "shoes_0107_01"))
    GoodsFixes::AddPiece(document, "coat_0031_01", PropSource::Default);
  return true;
})
