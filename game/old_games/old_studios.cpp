// Studios of an older game: a piece may have lost its place, and they earned together.
#include <algorithm>

#include "game/core/saving/storage_fixes.h"
#include "game/decoration/rules/deco_save_data.h"
#include "game/decoration/rules/deco_tables.h"
#include "game/events/contest/contest_save_data.h"

static const DecoConfigJson& Tables() { return StaticDataService<DecoConfigJson>::Instance().GameData; }
static bool Holds(std::string_view ids, const std::string& id) {
  const std::vector<std::string> all = SplitIds(ids);
  return std::ranges::find(all, id) != all.end();
}

static bool MayStandAt(const DecoItemConfig& item, const std::string& placement) {
  const DecoPlacementConfig* place = Tables().decoPlacementConfig.Find(placement);
  const DecoCategoryConfig* category = Tables().decoCategoryConfig.Find(item.decoCategory);
  return place && category && !place->decoType.empty() && category->decoType == place->decoType &&
         !Holds(item.excludedPlacementIds, placement) &&
         (place->specificDecoCategory.empty() || Holds(place->specificDecoCategory, item.decoCategory));
}

STORAGE_FIX(FixRoomDeco, [](StorageData& document) {
  bool isChanged = false;
  for (DecoStoragePlacementData& place : document.roomDecoSaveData->placements) {
    const DecoItemConfig* item = Tables().decoItemConfig.Find(place.placedItemId);
    if (!item || MayStandAt(*item, place.id)) continue;
    place.placedItemId.clear();
    isChanged = true;
  }
  return isChanged;
})

// A contest that had no state yet waits for her. The next ones don't wait for the end of these, which came by another calendar.
STORAGE_FIX(FixSprint32, [](StorageData& document) {
  bool isChanged = false;
  ContestSaveData& saved = *document.contestSaveData;
  for (ContestItemSaveData& contest : saved.Items) {
    if (const ContestConfig* config = ContestTables::Get().contestConfig.Find(contest.contestId)) {
      saved.dailyOld |= config->contestType == ContestType::Daily && saved.lastDailyGroup > 1;
      saved.premiumOld |= config->contestType == ContestType::Premium && saved.lastPremiumGroup > 1;
    }
    if (contest.state != ContestMissionState::None) continue;
    contest.state = ContestMissionState::Ready;
    isChanged = true;
  }
  return isChanged || saved.dailyOld || saved.premiumOld;
})

// Each studio earns by itself, from the last time that she took it all.
STORAGE_FIX(FixSprint33, [](StorageData& document) {
  RoomDecoSaveData& saved = *document.roomDecoSaveData;
  DecoPassiveIncomeSaveData& income = saved.passiveIncomeSaveData;
  income.pauseHistory.clear();
  income.studioDatas.clear();
  for (const DecoStorageStudioData& studio : saved.studios)
    if (studio.unlockedStatus != DecoUnlockStatus::Locked)
      income.studioDatas.push_back({.studioId = studio.id, .startTime = income.claimTime});
  return true;
})
