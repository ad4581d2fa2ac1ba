// What the studios keep from one run of the game to the next. Keys and pieces are goods: GamePropManager counts them.
#pragma once
#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/dict.h"
#include "engine/base/enumeration.h"
#include "engine/base/record.h"

// ShouldUnlocked: she has the keys, but hasn't seen it open. JustUnlocked: it was announced, and still has to be revealed
// in the room. Only the last two are ever counted on as stored; the others follow from the keys.
ENUM(DecoUnlockStatus, int, Locked = 0, ShouldUnlocked = 1, JustUnlocked = 2, FullyUnlocked = 3)

struct DecoStorageStudioData {
  std::string id;
  DecoUnlockStatus unlockedStatus = DecoUnlockStatus::Locked;
  bool isDone = false;  // she has furnished all of it once
  SAVED_RECORD(id, unlockedStatus, isDone)
};

struct DecoStoragePlacementData {
  std::string id;
  DecoUnlockStatus unlockedStatus = DecoUnlockStatus::Locked;
  std::string inStudioId, placedItemId;
  SAVED_RECORD(id, unlockedStatus, inStudioId, placedItemId)
};

// ---- income: times are ticks of the game's clock

struct DecoPassiveIncomeStudioData {
  std::string studioId;
  std::int64_t startTime = 0;
  float remainingIncome = 0;  // the fraction that the last claim has left
  SAVED_RECORD(studioId, startTime, remainingIncome)
};

struct PauseRecord {
  std::int64_t startPauseTime = 0, endPauseTime = 0;  // 0: it is still open
  SAVED_RECORD(startPauseTime, endPauseTime)
};

struct DecoPassiveIncomeSaveData {
  std::int64_t claimTime = 0;
  bool previousIsPassiveIncomeFull = false;  // she was told so since the last claim
  bool isFeatureEnabled = false;
  std::vector<DecoPassiveIncomeStudioData> studioDatas;
  std::vector<PauseRecord> pauseHistory;  // since the last claim
  SAVED_RECORD(claimTime, previousIsPassiveIncomeFull, isFeatureEnabled, studioDatas, pauseHistory)

  DecoPassiveIncomeStudioData* Find(std::string_view studio);
  const DecoPassiveIncomeStudioData* Find(std::string_view studio) const;
  bool IsPausing() const { return !pauseHistory.empty() && pauseHistory.back().endPauseTime == 0; }
  void StartPause(std::int64_t now);
  void EndPause(std::int64_t now);
  std::int64_t EffectiveTime(const DecoPassiveIncomeStudioData& studio, std::int64_t now) const;
};

struct RoomDecoSaveData {
  std::string mainStudioId;
  std::vector<DecoStorageStudioData> studios;
  std::vector<DecoStoragePlacementData> placements;
  int shownKeyCount = 0;                         // as the track of keys has shown it
  Dict<std::string, bool> decoItemUnlockStatus;  // steps of that track whose reward was taken
  Dict<std::string, bool> decoTutorialPlayed, generalBools;
  DecoPassiveIncomeSaveData passiveIncomeSaveData;
  SAVED_RECORD(mainStudioId, studios, placements, shownKeyCount, decoItemUnlockStatus, decoTutorialPlayed,
               generalBools, passiveIncomeSaveData)

  static const RoomDecoSaveData& Read();
  static RoomDecoSaveData& Edit();  // for one change: the document is written in the next frame

  const DecoStorageStudioData* FindStudio(std::string_view id) const;
  const DecoStoragePlacementData* FindPlacement(std::string_view studio, std::string_view id) const;
  DecoStorageStudioData& Studio(const std::string& id);  // makes it
  DecoStoragePlacementData& Placement(const std::string& studio, const std::string& id);
  const std::string& MainStudio() const;
  // What a step takes. One that she has reached stays hers, also where the track has become longer since.
  int KeysFor(const std::string& step, int keys) const {
    return decoItemUnlockStatus.Find(step) ? std::min(keys, shownKeyCount) : keys;
  }

  bool WasPlayed(std::string_view tutorial) const { return decoTutorialPlayed.Find(tutorial) != nullptr; }
  static void SetPlayed(const std::string& tutorial) { Edit().decoTutorialPlayed[tutorial] = true; }
};
