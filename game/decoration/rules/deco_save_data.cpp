/*
 * Finds and changes what is saved of the studios and reckons how long one has earned. Read and
 * Edit both lead to the one document of the StorageManager. Lookups run through plain vectors;
 * Studio and Placement create a missing entry, while the income's Find returns null. Of the pauses
 * only the last can be open, and EffectiveTime builds on that.
 */
#include "game/decoration/rules/deco_save_data.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"

REGISTER_TYPE(DecoStorageStudioData)
REGISTER_TYPE(DecoStoragePlacementData)
REGISTER_TYPE(DecoPassiveIncomeStudioData)
REGISTER_TYPE(PauseRecord)
REGISTER_TYPE(DecoPassiveIncomeSaveData)
REGISTER_TYPE(RoomDecoSaveData)

static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  // Hands over each saved time that income is reckoned from; a new one has to be added here as
  // well. The end of an open pause goes along as 0.
  DecoPassiveIncomeSaveData& income = document.roomDecoSaveData->passiveIncomeSaveData;
  moments.Began(income.claimTime);
  for (DecoPassiveIncomeStudioData& studio : income.studioDatas) moments.Began(studio.startTime);
  for (PauseRecord& pause : income.pauseHistory) {
    moments.Began(pause.startPauseTime);
    moments.Began(pause.endPauseTime);
  }
}});

const RoomDecoSaveData& RoomDecoSaveData::Read() {
  // The const access is picked on purpose, so that reading doesn't go through Edit.
  return *std::as_const(GameEntry::GetModule<StorageManager>()).StorageData().roomDecoSaveData;
}
RoomDecoSaveData& RoomDecoSaveData::Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().roomDecoSaveData;
}

const std::string& RoomDecoSaveData::MainStudio() const {
  // Static, so that a reference can be returned while no main studio is saved.
  static const std::string first = "studio_001";
  return mainStudioId.empty() ? first : mainStudioId;
}

const DecoStorageStudioData* RoomDecoSaveData::FindStudio(std::string_view id) const {
  const auto found = std::ranges::find(studios, id, &DecoStorageStudioData::id);
  return found == studios.end() ? nullptr : &*found;
}

const DecoStoragePlacementData* RoomDecoSaveData::FindPlacement(std::string_view studio,
                                                                std::string_view id) const {
  // Both ids have to match, as a place's id need only be unique within its studio.
  const auto found = std::ranges::find_if(placements, [&](const DecoStoragePlacementData& placement) {
    return placement.id == id && placement.inStudioId == studio;
  });
  return found == placements.end() ? nullptr : &*found;
}

DecoStorageStudioData& RoomDecoSaveData::Studio(const std::string& id) {
  if (const DecoStorageStudioData* known = FindStudio(id)) return const_cast<DecoStorageStudioData&>(*known);
  // Growing the vector may move its entries, so don't hold a reference from an earlier call across
  // this one; the same goes for Placement.
  return studios.emplace_back(DecoStorageStudioData{.id = id});
}

DecoStoragePlacementData& RoomDecoSaveData::Placement(const std::string& studio, const std::string& id) {
  if (const DecoStoragePlacementData* known = FindPlacement(studio, id))
    return const_cast<DecoStoragePlacementData&>(*known);
  return placements.emplace_back(DecoStoragePlacementData{.id = id, .inStudioId = studio});
}

const DecoPassiveIncomeStudioData* DecoPassiveIncomeSaveData::Find(std::string_view studio) const {
  const auto found = std::ranges::find(studioDatas, studio, &DecoPassiveIncomeStudioData::studioId);
  return found == studioDatas.end() ? nullptr : &*found;
}
DecoPassiveIncomeStudioData* DecoPassiveIncomeSaveData::Find(std::string_view studio) {
  // The detour over const leads to the other overload; without it this would call itself without
  // end.
  return const_cast<DecoPassiveIncomeStudioData*>(std::as_const(*this).Find(studio));
}

// A second start keeps the first one's time, and an end without an open pause does nothing, so
// both may be repeated.
void DecoPassiveIncomeSaveData::StartPause(std::int64_t now) {
  if (!IsPausing()) pauseHistory.push_back({.startPauseTime = now});
}
void DecoPassiveIncomeSaveData::EndPause(std::int64_t now) {
  if (IsPausing()) pauseHistory.back().endPauseTime = now;
}

// Of each pause only the part counts that lies after the studio's own start.
std::int64_t DecoPassiveIncomeSaveData::EffectiveTime(const DecoPassiveIncomeStudioData& studio,
                                                      std::int64_t now) const {
  std::int64_t time = now - studio.startTime;
  // Started at 100, now 200, with pauses from 80 to 120 and from 150 on, still open: 100 - 20 - 50
  // leaves 30.
  for (const PauseRecord& pause : pauseHistory) {
    const std::int64_t end = pause.endPauseTime == 0 ? now : pause.endPauseTime;
    // A pause from 50 to 80 was over before a start at 100 and gives -20; held to 0, it can't add
    // time.
    time -= std::max<std::int64_t>(0, end - std::max(pause.startPauseTime, studio.startTime));
  }
  // A clock that was set back gives no time rather than a negative one.
  return std::max<std::int64_t>(0, time);
}
